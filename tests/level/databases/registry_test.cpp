/*
 * Checks that a registry of level databases keeps the one registered first when two share an id,
 * and that ids are matched by exact case, with an exception for an unknown one.
 */
#include "level/databases/LevelDatabaseGetter.h"

#include <gtest/gtest.h>
#include <stdexcept>

TEST(LevelDatabaseGetter, KeepsTheFirstOfEachId) {
    struct Database : ILevelDatabase {
        const std::string& Id() const override { return id; }
        int NumAvailableLevels() const override { return 0; }
        const ILevelProxy& GetProxy(int) const override { throw std::out_of_range("No level"); }
        std::string id = "bonus";
    } first, second;
    LevelDatabaseGetter databases;
    databases.Register(first);
    databases.Register(second);
    EXPECT_EQ(&databases.Get("bonus"), &first);
    EXPECT_THROW(databases.Get("Bonus"), std::out_of_range);
}
