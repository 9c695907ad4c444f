// What a player who isn't there does in the sessions to come.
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
    LevelEndAction endAction = LevelEndAction::Undefined;  // as the level's own steps say
};

class VisitScript {
public:
    static std::vector<std::string> Names();
    // By their names, with blanks between them. The error is one sentence.
    static std::expected<VisitScript, std::string> Read(std::string_view names);

    // When nothing is left, the player leaves at the next chance.
    const VisitOutcome& Next() const;
    VisitOutcome Use();
    int Left() const { return int(outcomes_.size()); }

    std::string whyOver;  // if outcomes are left

private:
    std::deque<VisitOutcome> outcomes_;
};
