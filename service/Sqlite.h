// The service's memory as one file of SQLite. It is opened when somebody first asks for something.
#pragma once
#include "Database.h"

#include <functional>
#include <map>
#include <stdexcept>

struct sqlite3;
struct sqlite3_stmt;

// The disk is full, or can't be written.
struct DatabaseFailure : std::runtime_error {
    using runtime_error::runtime_error;
};
// What is in the file is no database any more.
struct DatabaseDamage : DatabaseFailure {
    using DatabaseFailure::DatabaseFailure;
};

class Sqlite final : public Database {
public:
    explicit Sqlite(std::string file) : file_(std::move(file)) {}
    ~Sqlite() override { Close(); }
    Sqlite(const Sqlite&) = delete;

    // Before the first question. What is there gets the columns that it lacks.
    void AddTable(std::string_view name, std::string_view columns);
    void AddIndex(std::string_view table, std::string_view columns);

    // Keeps what the work has changed if it answers with true; else all is as before, and also when
    // it throws. A damaged file is set aside, and the work done once more with a new one.
    void InTransaction(const std::function<bool()>& work);

    // What was deleted leaves the file, and all beside it. Between transactions.
    void DropWhatWasDeleted();

private:
    struct TableRow {
        std::string name, columns;
    };

    std::vector<Row> Run(std::string_view statement, const std::vector<Json>& values) override;
    int Changed() const override;

    void Open();
    void Close();
    void SetAside(const std::string& why);
    void Make(const TableRow& table);
    void Attempt(const std::function<bool()>& work);
    sqlite3_stmt* Prepared(std::string_view statement);
    void Check(int result) const;  // throws

    const std::string file_;
    std::vector<TableRow> tables_, indexes_;
    sqlite3* data_ = nullptr;
    std::map<std::string, sqlite3_stmt*, std::less<>> statements_;
};
