#include "VisitScript.h"

#include "foundation/text/format.h"

#include <algorithm>
#include <sstream>

namespace {
using enum LevelSessionResult;
constexpr VisitOutcome known[] = {
    {"left", LeftPreAttempt},
    {"won", Won, LevelEndAction::NextLevel},
    {"won:home", Won, LevelEndAction::Home},
    {"won:tasks", Won, LevelEndAction::GoToTasks},
    {"lost", Failed},
    {"lost:home", Failed, LevelEndAction::Home},
    {"abandoned", Abandoned},
};
}  // namespace

std::vector<std::string> VisitScript::Names() {
    std::vector<std::string> names;
    for (const VisitOutcome& outcome : known) names.emplace_back(outcome.name);
    return names;
}

std::expected<VisitScript, std::string> VisitScript::Read(std::string_view names) {
    VisitScript script;
    std::istringstream words{std::string(names)};
    for (std::string word; words >> word;) {
        const auto* const outcome = std::ranges::find(known, word, &VisitOutcome::name);
        if (outcome == std::end(known))
            return std::unexpected(Format("\"{0}\" isn't a possible outcome", word));
        script.outcomes_.push_back(*outcome);
    }
    return script;
}

const VisitOutcome& VisitScript::Next() const {
    return outcomes_.empty() ? known[0] : outcomes_.front();
}

VisitOutcome VisitScript::Use() {
    const VisitOutcome next = Next();
    if (!outcomes_.empty()) outcomes_.pop_front();
    return next;
}
