// Checks whether a type of live feature is still locked for this player, even if the calendar has a
// run. Features that open at a level add a rule:
//
//   struct LanternFairLock {
//       LanternFairLock(FeatureLocks& locks, const IMainProgressionModel& progression) {
//           locks.Add("lantern-fair", [&progression] { return progression.GetProgress() < 24; });
//       }
//   };
#pragma once
#include <functional>
#include <map>
#include <string>

class FeatureLocks {
public:
    using Rule = std::function<bool()>;
    void Add(std::string_view type, Rule isLocked) {
        rules_[std::string(type)] = std::move(isLocked);
    }

    bool IsLocked(std::string_view type) const {
        const auto rule = rules_.find(type);
        return rule != rules_.end() && rule->second();
    }

private:
    std::map<std::string, Rule, std::less<>> rules_;
};
