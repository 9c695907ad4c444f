// The service's database as an SQLite file, which is opened by the first statement.
#pragma once
#include "Database.h"

#include <functional>
#include <map>
#include <stdexcept>

struct sqlite3;
struct sqlite3_stmt;

// Any error of the database, such as a full disk.
struct DatabaseError : std::runtime_error {
    using runtime_error::runtime_error;
};
// The file is damaged, or isn't a database.
struct DamagedDatabaseError : DatabaseError {
    using DatabaseError::DatabaseError;
};

class Sqlite final : public Database {
public:
    explicit Sqlite(std::string file) : file_(std::move(file)) {}
    ~Sqlite() override { Close(); }
    Sqlite(const Sqlite&) = delete;

    // Call these before the first statement. Existing tables get the columns that they lack.
    void AddTable(std::string_view name, std::string_view columns);
    void AddIndex(std::string_view table, std::string_view columns);

    // Commits the changes if work returns true. If it returns false or throws, nothing is changed.
    // If the file is damaged, sets it aside and repeats the work with a new one.
    void InTransaction(const std::function<bool()>& work);

    // Removes all traces of deleted rows from the file and from those next to it. Call it between
    // transactions.
    void PurgeDeletedData();

private:
    struct TableRow {
        std::string name, columns;
    };

    std::vector<Row> Run(std::string_view statement, const std::vector<Json>& values) override;
    int Changed() const override;

    void Open();
    bool Connect(const std::string& file);
    void SetAsideForeignLog();
    void Close();
    void MoveDamagedFile(const std::string& why);
    void CreateTable(const TableRow& table);
    void Attempt(const std::function<bool()>& work);
    sqlite3_stmt* GetStatement(std::string_view statement);
    void Check(int result) const;  // throws

    const std::string file_;
    std::vector<TableRow> tables_, indexes_;
    sqlite3* data_ = nullptr;
    std::map<std::string, sqlite3_stmt*, std::less<>> statements_;
};
