-- Rows for features that the shipped content does not use yet.
INSERT INTO article (id, type_id, gem_price, event_id) VALUES (7001, 1, 12.5, 0), (7002, 2, 0, 77);
INSERT INTO ticket VALUES ('rail_rush', 1, 7001, 2, 5, 600);
INSERT INTO commodity (id, event_id) VALUES (1, 77), (2, 77);
INSERT INTO boost VALUES (71, 'ticket_generating_time', 0.5, 0, 1, '7001'), (72, 'ticket_generating_capacity', 2, 1, 1, '7001'),
  (73, 'article', 1.5, 0, 4, '2'), (74, 'article_type', 1.2, 0, 4, '1');
INSERT INTO unlocked_content VALUES (701, '', 9, 1, 3600), (702, '', 9, 2, 3600);
-- Iron (raw), tools (a product) and a relic that gems don't buy.
INSERT INTO article (id, type_id, gem_price, max_gem_price, event_id) VALUES (7010, 2, 2, 0, 0), (7011, 3, 1.5, 30, 0), (7012, 2, 0, 0, 0);
INSERT INTO factory (id, level_from, starting_slot_count, max_slot_count, type_id, unlocked_by) VALUES (71, 5, 2, 3, 1, 0), (72, 1, 2, 2, 2, 702);
INSERT INTO product VALUES (7011, 71, 1), (7012, 71, 9), (7010, 72, 1);
INSERT INTO product_level VALUES (901, 7011, 1, 3, 60, '10', '7010'), (902, 7011, 10, 6, 90, '10;1', '7010;7012'), (903, 7012, 1, 1, 10, '', ''),
  (904, 7010, 1, 1, 10, '', '');
INSERT INTO boost VALUES (75, 'factory_production_time', 0.5, 0, 1, '71'), (76, 'factory_product_amount', 1.5, 0, 1, '71');
INSERT INTO market VALUES (71, 3, 7, 0, 0, '{"Items":[{"Id":8,"Value":3,"Amount":1,"Weight":10},{"Id":8,"Value":2,"Amount":1,"Weight":30}]}'), (72, 9, 0, 1, 71, '');
INSERT INTO slot_list VALUES (71, '1;2');
INSERT INTO slot VALUES (1, 71, ''), (2, 71, ''), (3, 71, '{"Id":3,"Amount":10}');
INSERT INTO region (id, ordering, content_category, map_id) VALUES (71, 71, 5, '');
INSERT INTO region_quest VALUES (7101, 71, 3), (7102, 71, 1);
INSERT INTO region_quest_milestone VALUES (7101, 1, 0, 4, 0, '{"Items":[{"Id":8,"Value":3,"Amount":50}]}', 0),
  (7101, 2, 0, 8, 0, '{"Items":[{"Id":8,"Value":3,"Amount":100}]}', 0), (7102, 1, 0, 2, 0, '', 0);
INSERT INTO job_location_v2 (job_location_id, location_id, region_id, contractor_id, available_from) VALUES (7101, 101, 71, 1, '2026-05-02T12:00:00Z');
INSERT INTO boost VALUES (77, 'warehouse_capacity', 1.25, 0, 1, ''), (78, 'skip_ad', 10, 1, 1, '');
INSERT INTO warehouse_level VALUES (91, 1000, '', '', 1), (92, 2000, '7010;15', '10;200', 1), (93, 3000, '7010', '10', 1);
INSERT INTO destination SELECT 701, region_id, 137, article_id, name_loca_key, sprite_id, background_color, capacity, 2, '', 0, 0 FROM destination WHERE id = 132;
INSERT INTO destination_level SELECT 701, level, travel_duration, multiplier, 3600, sprite_id, level_from, price FROM destination_level WHERE destination_id = 132;
INSERT INTO job_type (id, repeatable, cancelable, is_single_expedition, is_depletable) VALUES (71, 1, 1, 1, 0), (72, 1, 1, 0, 1);
INSERT INTO contract_list (id, category, speed_up_price_coefficient, presentation_data_id, reservation_duration) VALUES (71, 'reserved', 1, 1, 3600);
INSERT INTO contract_slot (id, contract_list_id, slot) VALUES (71, 71, 1);
INSERT INTO presentation_data (id, article_id_icon) VALUES (71, 1);
INSERT INTO milestone VALUES (701, 'prestige', 1, 0, 0, 1, '', 300), (702, 'prestige', 1, 701, 701, 1, '', 300);
INSERT INTO milestone_reward VALUES (701, 2, 200, 0, 0, '{"Items":[{"Id":8,"Value":3,"Amount":20}]}'), (701, 1, 100, 0, 0, '{"Items":[{"Id":8,"Value":3,"Amount":10}]}'),
  (702, 1, 0, 100, 0, '{"Items":[{"Id":8,"Value":2,"Amount":1}]}'), (702, 2, 0, 200, 0, '{"Items":[{"Id":8,"Value":2,"Amount":2}]}');
INSERT INTO reward_pass VALUES (71, '701;702', 0, '{"Items":[{"Id":8,"Value":2,"Amount":7}]}', 50);
INSERT OR REPLACE INTO prestige_setup VALUES (1, 20, '701;702;1', 'last_level', 71);
INSERT INTO city_loop_building VALUES (71, '', 'Cottage', 1, 20);
INSERT INTO city_loop_building_visual_upgrade VALUES (71, 1, 1), (71, 2, 1), (71, 3, 2);
INSERT INTO city_loop_building_shop VALUES (71, 71, 1, 5, 2, 1, '7010', '10');
INSERT INTO offer_special (id, offer_special_pack, shop_element) VALUES (71, '711;712;713', 'special_offer_staged');
INSERT INTO offer_special_pack (id, availability_count, in_app_purchase_id, required_pack_id, delay_before_purchase, price, rewards) VALUES
  (711, 1, 0, 0, 0, '{"Id":2,"Amount":30}', '{"Items":[{"Id":8,"Value":4,"Amount":5}]}'),
  (712, 1, 0, 711, 600, '{"Id":17,"Amount":1}', '{"Items":[{"Id":8,"Value":4,"Amount":7}]}'),
  (713, 1, 1, 0, 0, '', '{"Items":[{"Id":8,"Value":2,"Amount":500}]}');
-- The figures that tests count with are pinned, so that tuning the game does not move them.
UPDATE train_upgrade SET train_parts = (2 * level) || ';0;0;0' WHERE train_rarity = 1;
UPDATE game_settings SET value = '0.5' WHERE name = 'dismantle_reduction_coefficient';
UPDATE game_settings SET value = '60' WHERE name = 'speed_up_free_limit';
UPDATE game_settings SET value = '0.6' WHERE name = 'speed_up_power_coefficient';
REPLACE INTO replacement VALUES (1, 1800, 3), (2, 1800, 3), (3, 3600, 2);
UPDATE video_reward SET cool_down_duration = 1800 WHERE id IN (2, 7, 8, 13);
UPDATE warehouse_level SET capacity = 500 WHERE level = 1;
UPDATE train_level SET power = '10;15;22;32' WHERE train_level = 1;
UPDATE destination_level SET travel_duration = 300 WHERE destination_id = 131 AND level = 1;
UPDATE destination_level SET travel_duration = 30, multiplier = 1 WHERE destination_id IN (132, 701) AND level = 1;
UPDATE destination_level SET multiplier = 2, level_from = 7, price = '[{"Id":3,"Amount":2100}]' WHERE destination_id = 132 AND level = 2;
UPDATE city_loop_population_income SET population = 10 * building_level;
UPDATE region SET gold_amount_coefficient = 1 << (id - 1) WHERE id <= 3;
UPDATE offer_permanent_dispatcher SET slots_count = level + 2 WHERE content_category = 1;
UPDATE offer_permanent_dispatcher SET level_from = '5;2', article_id = '3;2', article_amount = '600;30' WHERE level = 2 AND content_category = 1;
UPDATE offer_temporary_dispatcher SET article_amount = 15, duration = 86400 WHERE id = 2;
UPDATE logistics_track SET duration = 1800, price = '{"Id":3,"Amount":10000}' WHERE id = 1;
UPDATE achievement SET levels = '10;50;150', reward_article_id = '2;2;2', reward_amount = '3;5;8' WHERE id = 'collect_job';
