/*
 * Turns a line of names into a queue of outcomes, which are then used up from the front. Read and
 * Names share one table, so a new row can be read and is listed at once. Next only looks at the
 * front of the queue, while Use also removes it. Both fall back to the table's first row when the
 * queue is empty.
 */
#include "VisitScript.h"

#include "foundation/text/format.h"

#include <algorithm>
#include <sstream>

namespace {
using enum LevelSessionResult;
// The first row must stay the one for leaving, because Next returns it when no outcomes are left.
constexpr VisitOutcome knownOutcomes[] = {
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
    for (const VisitOutcome& outcome : knownOutcomes) names.emplace_back(outcome.name);
    return names;
}

std::expected<VisitScript, std::string> VisitScript::Read(std::string_view names) {
    VisitScript script;
    std::istringstream words{std::string(names)};
    for (std::string word; words >> word;) {
        // The whole word must match, including case. "won lost:home" gives two outcomes, while
        // "won home" fails at "home" and returns no script. A text without words gives an empty
        // script, not an error.
        const auto* const outcome = std::ranges::find(knownOutcomes, word, &VisitOutcome::name);
        if (outcome == std::end(knownOutcomes))
            return std::unexpected(Format("\"{0}\" isn't a possible outcome", word));
        script.outcomes_.push_back(*outcome);
    }
    return script;
}

const VisitOutcome& VisitScript::Next() const {
    return outcomes_.empty() ? knownOutcomes[0] : outcomes_.front();
}

VisitOutcome VisitScript::Use() {
    // This has to be a copy, because Next returns a reference to the front element, which
    // pop_front destroys.
    const VisitOutcome next = Next();
    if (!outcomes_.empty()) outcomes_.pop_front();
    return next;
}
