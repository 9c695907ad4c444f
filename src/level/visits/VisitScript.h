// The outcomes of a simulated player's next sessions.
#pragma once
#include "level/session/LevelEndAction.h"
#include "level/session/LevelSessionResult.h"

#include <deque>
#include <expected>
#include <string>
#include <string_view>
#include <vector>

struct VisitOutcome {
    std::string_view name;
    LevelSessionResult result;
    LevelEndAction endAction = LevelEndAction::Undefined;  // Undefined: the level's steps decide
};

class VisitScript {
public:
    static std::vector<std::string> Names();
    // Reads names of outcomes, separated by spaces. The error is a sentence.
    static std::expected<VisitScript, std::string> Read(std::string_view names);

    // If no outcomes are left, the player leaves before the next level.
    const VisitOutcome& Next() const;
    VisitOutcome Use();
    int Left() const { return int(outcomes_.size()); }

    std::string endReason;  // why the visits have ended, if outcomes are left

private:
    std::deque<VisitOutcome> outcomes_;
};
