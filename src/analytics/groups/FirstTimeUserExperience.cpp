/*
 * Logs the player's first steps in the game, each at most once for a saved state. Log looks up the
 * description of a step, checks the saved list of seen steps, adds the step and then sends the
 * event. Merging two saved states unites their lists, so a step seen in either of them isn't
 * logged again.
 */
#include "FirstTimeUserExperience.h"

#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/collections/contains.h"

namespace {
// Indexed by step. Steps without a description are never logged.
constexpr const char* stepDescriptions[] = {nullptr,
                                            "Load Game",
                                            "Accept TOS",
                                            "Start Button",
                                            "Intro Start",
                                            "Intro End",
                                            nullptr,
                                            "MiniGame Start",
                                            "MiniGame End",
                                            nullptr,
                                            "Task 1 Tutorial Start",
                                            "Task 1 Choose Task",
                                            "Task 1 Start",
                                            "Task 1 End",
                                            "Play Level 1 Tutorial Start",
                                            "Snoffle Nightmare Start",
                                            "Snoffle Nightmare End",
                                            "Task 2 Tutorial Start",
                                            "Task 2 Choose Task",
                                            "Task 2 Start",
                                            "Task 2 End",
                                            "Task 3 Start",
                                            "Task 3 End",
                                            "Level 1 Start",
                                            "Level 1 End",
                                            "Level 2 Start",
                                            "Level 2 End",
                                            "Level 3 Start",
                                            "Level 3 End"};
// Must name the last step, otherwise logging a new one can read past the end.
static_assert(std::size(stepDescriptions) == int(FirstTimeUserExperienceStep::Level3End) + 1);
}  // namespace

EventInfo FirstTimeUserExperienceEvent::Info() const {
    return {.name = name, .description = "This event is tracking First Time User Experience"};
}

void FirstTimeUserExperienceEvent::Members(MemberList& m) {
    m("StepNumber", StepNumber, "Step number");
    m("StepDesc", StepDesc, "Description of the step");
    m("StepSkipped", StepSkipped, "Is the step skipped");
}

void AddFirstSteps(EventClasses& events) { events.Add<FirstTimeUserExperienceEvent>(); }

// Steps are only ever added. With 1 and 2 seen here, 2 and 3 in newest and no last, the result is
// 1, 2 and 3. The null check in the loop is for last, as newest is a reference.
void FTUEPersistableState::MergeFromOther(const FTUEPersistableState& newest,
                                          const FTUEPersistableState* last) {
    for (const auto* const other : {&newest, last})
        if (other)
            for (const int step : other->SeenSteps)
                if (!Contains(SeenSteps, step)) SeenSteps.push_back(step);
}

// The player's document isn't saved at once, but with its next save.
void FirstTimeUserExperienceAnalytics::Log(FirstTimeUserExperienceStep step, bool wasSkipped) {
    // The index isn't checked, so step must be a named value of the enum. The assertion above
    // makes the table long enough for the last of them.
    const char* const description = stepDescriptions[int(step)];
    // Must be a reference: with a copy, the step added below wouldn't reach the saved state, and
    // it would be logged again next time.
    auto& seen = state_.Get()->SeenSteps;
    // Step 6 has no description and stops here without being saved as seen. Step 5 passes the
    // first time and stops here the second time.
    if (!description || Contains(seen, int(step))) return;
    // Only the number is saved, not whether the step was skipped, so a step that was logged as
    // skipped isn't logged again when the player completes it later.
    seen.push_back(int(step));
    analytics_.LogEvent(FirstTimeUserExperienceEvent(step, description, wasSkipped));
}
