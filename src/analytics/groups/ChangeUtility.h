// Compares the known tests with those that the service has sent.
#pragma once
#include "AbTests.h"

#include <algorithm>
#include <vector>

// Compares tests by id only, through IdOfTest, which works for client and server tests alike. With
// A and B known and B and C sent, C is new and A has ended. The given lists aren't changed.
struct ChangeUtility {
    template <class Test> static std::vector<Test> GetNewTests(const std::vector<Test>& known,
                                                               const std::vector<Test>& cloud) {
        return Without(cloud, known);
    }
    template <class Test> static std::vector<Test> GetEndedTests(const std::vector<Test>& known,
                                                                 const std::vector<Test>& cloud) {
        return Without(known, cloud);
    }
    // An answer only ends tests that came from the same endpoint.
    static std::vector<AbServerTest> GetEndedServerTests(const std::vector<AbServerTest>& known,
                                                         const std::vector<AbServerTest>& cloud,
                                                         std::string_view endPoint) {
        std::vector<AbServerTest> ended = Without(known, cloud);
        // With X known from one endpoint and Y from another, an empty answer from the first ends X
        // but keeps Y.
        std::erase_if(ended, [&](const AbServerTest& one) { return one.EndPointUrl != endPoint; });
        return ended;
    }
    template <class Test>
    static std::vector<AbChange<Test>> GetChangedTests(const std::vector<Test>& known,
                                                       const std::vector<Test>& cloud) {
        std::vector<AbChange<Test>> changes;
        // Only a different group counts as a change. A test that comes back in the same group with
        // new settings gives no entry. An id that occurs twice in a list gives an entry for each
        // matching pair.
        for (const Test& received : cloud)
            for (const Test& one : known)
                if (IdOfTest(one) == IdOfTest(received) &&
                    GroupOfTest(one) != GroupOfTest(received))
                    changes.push_back({one, received});
        return changes;
    }
    template <class Test>
    static bool HasTest(const std::vector<Test>& tests, const std::string& id) {
        return std::ranges::any_of(tests, [&](const Test& one) { return IdOfTest(one) == id; });
    }

private:
    // Takes the first list by value, as this copy is what gets trimmed and returned.
    template <class Test>
    static std::vector<Test> Without(std::vector<Test> tests, const std::vector<Test>& others) {
        std::erase_if(tests, [&](const Test& one) { return HasTest(others, IdOfTest(one)); });
        return tests;
    }
};
