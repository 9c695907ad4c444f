// The service's database, in one file. Always pass data from outside as a value, never as part of
// the statement:
//
//   for (const Row& row : data.Query("SELECT id, name FROM teams WHERE owner = ?", caller.profile))
//       Show(row[0].Text(), row[1].Text());
#pragma once
#include "foundation/records/json.h"

using Row = std::vector<Json>;

class Database {
public:
    virtual ~Database() = default;

    template <class... Values>
    std::vector<Row> Query(std::string_view statement, Values&&... values) {
        return Run(statement, {Json(std::forward<Values>(values))...});
    }
    // Returns how many rows were changed.
    template <class... Values> int Execute(std::string_view statement, Values&&... values) {
        Run(statement, {Json(std::forward<Values>(values))...});
        return Changed();
    }

private:
    virtual std::vector<Row> Run(std::string_view statement, const std::vector<Json>& values) = 0;
    virtual int Changed() const = 0;
};
