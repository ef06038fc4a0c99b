-- Rows for features that the shipped content does not use yet.
INSERT INTO article (id, type_id, gem_price, event_id) VALUES (7001, 1, 12.5, 0), (7002, 2, 0, 77);
INSERT INTO ticket VALUES ('rail_rush', 1, 7001, 2, 5, 600);
INSERT INTO commodity (id, event_id) VALUES (1, 77), (2, 77);
INSERT INTO boost VALUES (71, 'ticket_generating_time', 0.5, 0, 1, '7001'), (72, 'ticket_generating_capacity', 2, 1, 1, '7001'),
  (73, 'article', 1.5, 0, 4, '2'), (74, 'article_type', 1.2, 0, 4, '1');
INSERT INTO unlocked_content VALUES (701, '', 9, 1, 3600), (702, '', 9, 2, 3600);
INSERT INTO destination SELECT 701, region_id, 137, article_id, name_loca_key, sprite_id, background_color, capacity, 2, '', 0 FROM destination WHERE id = 132;
INSERT INTO destination_level SELECT 701, level, travel_duration, multiplier, 3600, sprite_id, level_from, price FROM destination_level WHERE destination_id = 132;
INSERT INTO job_type (id, repeatable, cancelable, is_single_expedition, is_depletable) VALUES (71, 1, 1, 1, 0), (72, 1, 1, 0, 1);
INSERT INTO contract_list (id, category, speed_up_price_coefficient, presentation_data_id, reservation_duration) VALUES (71, 'reserved', 1, 1, 3600);
INSERT INTO contract_slot (id, contract_list_id, slot) VALUES (71, 71, 1);
INSERT INTO presentation_data (id, article_id_icon) VALUES (71, 1);
INSERT INTO milestone VALUES (701, 'prestige', 1, 0, 0, 1, '', 300), (702, 'prestige', 1, 701, 701, 1, '', 300);
INSERT INTO milestone_reward VALUES (701, 2, 200, 0, 0, '{"Items":[{"Id":8,"Value":3,"Amount":20}]}'), (701, 1, 100, 0, 0, '{"Items":[{"Id":8,"Value":3,"Amount":10}]}'),
  (702, 1, 0, 100, 0, '{"Items":[{"Id":8,"Value":2,"Amount":1}]}'), (702, 2, 0, 200, 0, '{"Items":[{"Id":8,"Value":2,"Amount":2}]}');
INSERT INTO reward_pass VALUES (71, '701;702', 0, '{"Items":[{"Id":8,"Value":2,"Amount":7}]}', 50);
INSERT INTO prestige_setup VALUES (1, 20, '701;702;1', 'last_level', 71);
