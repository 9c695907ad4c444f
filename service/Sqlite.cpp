#include "Sqlite.h"

#include "foundation/files/file_system.h"
#include "foundation/log/log.h"
#include "foundation/records/choice_names.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"
#include "foundation/text/links.h"

#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <sqlite3.h>
#include <unistd.h>
#include <utility>

namespace {
constexpr LogCategory databaseLog{"Service"};

// The columns in a list such as "id TEXT, PRIMARY KEY (id, kind)", without its constraints.
std::vector<std::string_view> ColumnsIn(std::string_view list) {
    std::vector<std::string_view> columns;
    int depth = 0;
    std::size_t start = 0;
    for (std::size_t i = 0; i <= list.size(); ++i) {
        if (i < list.size() && list[i] != ',') {
            depth += (list[i] == '(') - (list[i] == ')');
        } else if (depth == 0) {
            const std::string_view column = Trimmed(list.substr(start, i - start));
            constexpr std::string_view rules[] = {"PRIMARY ", "UNIQUE", "CHECK", "FOREIGN "};
            if (std::ranges::none_of(rules, [&](auto rule) { return column.starts_with(rule); }))
                columns.push_back(column);
            start = i + 1;
        }
    }
    return columns;
}

void Bind(sqlite3_stmt* statement, int place, const Json& value) {
    switch (value.Is()) {
        case Json::Kind::Null: sqlite3_bind_null(statement, place); return;
        case Json::Kind::Boolean: sqlite3_bind_int(statement, place, value.Boolean()); return;
        case Json::Kind::Integer: sqlite3_bind_int64(statement, place, value.Integer()); return;
        case Json::Kind::Number: sqlite3_bind_double(statement, place, value.Number()); return;
        default: break;
    }
    const std::string text =
        value.Is() == Json::Kind::Text ? value.Text() : JsonSerializer::Encode(value);
    sqlite3_bind_text64(statement, place, text.data(), text.size(), SQLITE_TRANSIENT, SQLITE_UTF8);
}

Json CellOf(sqlite3_stmt* statement, int column) {
    switch (sqlite3_column_type(statement, column)) {
        case SQLITE_NULL: return {};
        case SQLITE_INTEGER: return std::int64_t(sqlite3_column_int64(statement, column));
        case SQLITE_FLOAT: return sqlite3_column_double(statement, column);
        default: break;
    }
    const void* const text = sqlite3_column_blob(statement, column);
    return std::string(static_cast<const char*>(text),
                       std::size_t(sqlite3_column_bytes(statement, column)));
}

// Deleted at the end unless it was renamed, because it could take up the last space on a full disk.
struct TemporaryCopy {
    explicit TemporaryCopy(std::string file) : path(std::move(file)) { Remove(); }
    ~TemporaryCopy() { Remove(); }
    void Remove() const { unlink(path.c_str()); }

    const std::string path;
};
}  // namespace

// ---------------------------------------------------------------- the file
void Sqlite::AddTable(std::string_view name, std::string_view columns) {
    tables_.push_back({std::string(name), std::string(columns)});
}

void Sqlite::AddIndex(std::string_view table, std::string_view columns) {
    indexes_.push_back({std::string(table), std::string(columns)});
}

// Returns false if the database or its log is damaged.
bool Sqlite::Connect(const std::string& file) {
    Close();
    constexpr int flags = SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_URI;
    Check(sqlite3_open_v2(file.c_str(), &data_, flags, nullptr));
    // With these settings, requests rarely wait for the disk, and the end of the program never
    // does. If the process is killed, nothing is lost; a power cut loses only the latest changes.
    sqlite3_db_config(data_, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
    try {
        Run("PRAGMA locking_mode = EXCLUSIVE", {});
        Run("PRAGMA journal_mode = WAL", {});
        Run("PRAGMA synchronous = NORMAL", {});
        return Run("PRAGMA integrity_check(1)", {}).at(0).at(0).Text() == "ok";
    } catch (const DamagedDatabaseError&) {
        return false;
    }
}

// If a backup or another machine has brought only one of the two files, the log belongs to another
// state of the database, and would damage it.
void Sqlite::SetAsideForeignLog() {
    // SQLite doesn't read the log of an "immutable" database.
    if (!Connect(Format("file:{0}?immutable=1", UrlEncode(file_)))) return;
    const std::string log = file_ + "-wal", aside = file_ + ".damaged-wal";
    Log::Warning(databaseLog, "\"{0}\" doesn't fit the database. It's kept as \"{1}\"", log, aside);
    rename(log.c_str(), aside.c_str());
}

void Sqlite::Open() {
    if (data_) return;
    try {
        // A worn disk often succeeds the second time.
        if (!Connect(file_) && !Connect(file_)) {
            SetAsideForeignLog();
            Connect(file_);
        }
        // Moves what is still in the log into the database. That waits for the disk, so it's done
        // here and not during the game.
        Run("PRAGMA wal_checkpoint(TRUNCATE)", {});
        Run("PRAGMA wal_autocheckpoint = 10000", {});
        Run("BEGIN IMMEDIATE", {});
        for (const TableRow& table : tables_) CreateTable(table);
        for (const auto& [table, columns] : indexes_)
            Run(Format("CREATE INDEX IF NOT EXISTS \"{0} by {1}\" ON {0} ({1})", table, columns),
                {});
        Run("COMMIT", {});
    } catch (...) {
        Close();
        throw;
    }
}

void Sqlite::CreateTable(const TableRow& table) {
    Run(Format("CREATE TABLE IF NOT EXISTS {0} ({1})", table.name, table.columns), {});
    const auto columns = ColumnsIn(table.columns);
    for (std::size_t i = Query(Format("PRAGMA table_info({0})", table.name)).size();
         i < columns.size(); ++i)
        Run(Format("ALTER TABLE {0} ADD COLUMN {1}", table.name, columns[i]), {});
}

void Sqlite::Close() {
    for (const auto& [text, statement] : statements_) sqlite3_finalize(statement);
    statements_.clear();
    sqlite3_close(std::exchange(data_, nullptr));
}

void Sqlite::MoveDamagedFile(const std::string& why) {
    Close();
    const std::string damaged = file_ + ".damaged";
    Log::Warning(databaseLog,
                 "\"{0}\" is damaged ({1}). It's kept as \"{2}\", and the service starts with an "
                 "empty database",
                 file_, why, damaged);
    for (const char* const part : {"", "-wal"}) {
        (void)FileSystem::DeleteFile(damaged + part);
        (void)FileSystem::MoveFile(file_ + part, damaged + part);
    }
}

void Sqlite::InTransaction(const std::function<bool()>& work) {
    try {
        return Attempt(work);
    } catch (const DamagedDatabaseError&) {
        Close();  // SQLite also reports damage if the disk can't read the file for a moment
    }
    try {
        Attempt(work);
    } catch (const DamagedDatabaseError& damage) {
        MoveDamagedFile(damage.what());
        Attempt(work);
    }
}

// Deleted rows leave traces in the file, so this replaces it with a clean copy. A plain VACUUM
// could also change the row ids, by which rows are sorted.
void Sqlite::PurgeDeletedData() {
    const TemporaryCopy copy(file_ + ".new");
    Open();
    Run("VACUUM INTO ?", {copy.path});
    Run("PRAGMA wal_checkpoint(TRUNCATE)", {});
    const int written = open(copy.path.c_str(), O_RDONLY | O_CLOEXEC);
    const bool isOnDisk = written >= 0 && fsync(written) == 0;
    if (written >= 0) close(written);
    Close();
    if (!isOnDisk || rename(copy.path.c_str(), file_.c_str()))
        throw DatabaseError(
            Format("\"{0}\" can't be written: {1}", copy.path, std::strerror(errno)));
    for (const char* const part : {"", "-wal"})
        (void)FileSystem::DeleteFile(file_ + ".damaged" + part);
}

void Sqlite::Attempt(const std::function<bool()>& work) {
    Open();
    Run("BEGIN IMMEDIATE", {});
    try {
        Run(work() ? "COMMIT" : "ROLLBACK", {});
    } catch (...) {
        // Some errors have already ended the transaction.
        if (!sqlite3_get_autocommit(data_))
            sqlite3_exec(data_, "ROLLBACK", nullptr, nullptr, nullptr);
        throw;
    }
}

// ---------------------------------------------------------------- statements
void Sqlite::Check(int result) const {
    if (result == SQLITE_OK || result == SQLITE_DONE || result == SQLITE_ROW) return;
    const std::string why = data_ ? sqlite3_errmsg(data_) : sqlite3_errstr(result);
    if (result == SQLITE_CORRUPT || result == SQLITE_NOTADB) throw DamagedDatabaseError(why);
    throw DatabaseError(why);
}

sqlite3_stmt* Sqlite::GetStatement(std::string_view text) {
    if (const auto known = statements_.find(text); known != statements_.end()) return known->second;
    sqlite3_stmt* statement = nullptr;
    Check(sqlite3_prepare_v2(data_, text.data(), int(text.size()), &statement, nullptr));
    return statements_.emplace(text, statement).first->second;
}

std::vector<Row> Sqlite::Run(std::string_view text, const std::vector<Json>& values) {
    Open();
    sqlite3_stmt* const statement = GetStatement(text);
    for (std::size_t i = 0; i < values.size(); ++i) Bind(statement, int(i) + 1, values[i]);
    std::vector<Row> rows;
    int result = 0;
    while ((result = sqlite3_step(statement)) == SQLITE_ROW) {
        Row& row = rows.emplace_back();
        for (int i = 0; i < sqlite3_column_count(statement); ++i)
            row.push_back(CellOf(statement, i));
    }
    sqlite3_reset(statement);
    Check(result);
    return rows;
}

int Sqlite::Changed() const { return sqlite3_changes(data_); }
