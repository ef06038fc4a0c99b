namespace Hollowmere.Server;

/// <summary>
/// The tables of the save, version by version: a released one is never changed, the next adds to it. Times are seconds since 1970;
/// of secrets only their hash is kept.
/// </summary>
static class SaveSchema
{
    public static readonly string[][] Versions =
    [
        [
            "CREATE TABLE meta (name TEXT PRIMARY KEY, value INTEGER) WITHOUT ROWID",
            "CREATE TABLE player (id INTEGER PRIMARY KEY, storage_id TEXT UNIQUE, created_at INTEGER, last_time INTEGER, seed INTEGER, "
                + "last_instance_id INTEGER)",
            "CREATE TABLE credential (hash TEXT PRIMARY KEY, kind TEXT, player INTEGER, created_at INTEGER) WITHOUT ROWID",
            "CREATE TABLE session (hash TEXT PRIMARY KEY, player INTEGER, started_at INTEGER, ended INTEGER, last_batch INTEGER) "
                + "WITHOUT ROWID",
            "CREATE TABLE model (player INTEGER, name TEXT, json TEXT, PRIMARY KEY (player, name)) WITHOUT ROWID",
            "CREATE TABLE answer (session TEXT, request TEXT, commands TEXT, code INTEGER, json TEXT, PRIMARY KEY (session, request)) "
                + "WITHOUT ROWID",
            "CREATE TABLE note (player INTEGER, name TEXT, value INTEGER, PRIMARY KEY (player, name)) WITHOUT ROWID",
            "CREATE TABLE random (player INTEGER, stream TEXT, count INTEGER, PRIMARY KEY (player, stream)) WITHOUT ROWID",
            "CREATE TABLE refused (id INTEGER PRIMARY KEY, player INTEGER, time INTEGER, command TEXT, code INTEGER, models TEXT)",
        ],
        ["ALTER TABLE refused ADD COLUMN batch TEXT"],
        [
            "CREATE TABLE document (path TEXT PRIMARY KEY, collection TEXT, json TEXT) WITHOUT ROWID",
            "CREATE INDEX document_collection ON document (collection)",
        ],
        [
            .. from table in (string[])["meta", "player", "credential", "session", "model", "answer", "note", "random", "document"]
               select $"ALTER TABLE {table} ADD COLUMN seal INTEGER",
            "CREATE TABLE whole (seals INTEGER)",
            "INSERT INTO whole VALUES (0)",
        ],
        ["CREATE TABLE vanished (id INTEGER PRIMARY KEY, player INTEGER, kind TEXT, json TEXT, seal INTEGER)"],
    ];
}
