/*
 * Turns calls about minigame levels into analytics events and hands them to IAnalytics. The six
 * level events share one template and the same fields; the funnel event adds a state to them. A
 * method makes a temporary event from the id and the zero-based level, whose constructor turns the
 * index into a level number, and logs it. AddMinigameEvents lists the same seven types for
 * EventClasses, so a new event needs an entry there as well as a method.
 */
#include "MinigamesAnalytics.h"

#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/records/members.h"

void MinigameEvent::Members(MemberList& m) {
    m("LevelNumber", LevelNumber, "The level number in a given level database");
    m("MinigameId", MinigameId, "The id of the minigame being played");
    BasicEvent::Members(m);
}

EventInfo MiniGameFunnelEvent::Info() const {
    return {.name = "miniGameFunnel",
            .category = "MiniGames",
            .description = "Sent when the mini game flow changes"};
}

void MiniGameFunnelEvent::Members(MemberList& m) {
    m("MiniGameState", MiniGameState,
      "State of the MiniGame funnel containing the different steps of loading a mini game");
    // Lists the base's fields too, or the event would lack the level and the id.
    MinigameEvent::Members(m);
}

namespace {
// These events only differ in their names and descriptions.
struct Name {
    const char *name, *description;
};
constexpr Name started{"miniGameLevelStarted", "The level was started."};
constexpr Name completed{"miniGameLevelCompleted", "The level was completed by the player."};
constexpr Name abandoned{"miniGameLevelAbandoned",
                         "The level was abandoned by the player before reaching zero moves."};
constexpr Name retried{"miniGameLevelRetry", "The level was retried by the player."};
constexpr Name failed{"miniGameLevelFailed", "The level was failed by the player."};
constexpr Name skipped{"miniGameLevelSkipped", "The level was skipped."};

// The parameter is a reference to one of the names above, so each name makes a type of its own.
// That works because they're constants at namespace scope, with a fixed address.
template <const Name& told> struct LevelEvent final : MinigameEvent {
    using MinigameEvent::MinigameEvent;
    EventInfo Info() const override {
        return {.name = told.name, .category = "MiniGames", .description = told.description};
    }
};
}  // namespace

void AddMinigameEvents(EventClasses& events) {
    events.Add<LevelEvent<started>>();
    events.Add<LevelEvent<completed>>();
    events.Add<LevelEvent<abandoned>>();
    events.Add<LevelEvent<retried>>();
    events.Add<LevelEvent<failed>>();
    events.Add<LevelEvent<skipped>>();
    events.Add<MiniGameFunnelEvent>();
}

// `level` counts from 0 in all these methods; level 0 is sent as LevelNumber 1.
void MinigamesAnalytics::LevelStarted(const std::string& id, int level) {
    analytics_.LogEvent(LevelEvent<started>(id, level));
}
void MinigamesAnalytics::LevelCompleted(const std::string& id, int level) {
    analytics_.LogEvent(LevelEvent<completed>(id, level));
}
void MinigamesAnalytics::LevelAbandoned(const std::string& id, int level) {
    analytics_.LogEvent(LevelEvent<abandoned>(id, level));
}
void MinigamesAnalytics::LevelRetry(const std::string& id, int level) {
    analytics_.LogEvent(LevelEvent<retried>(id, level));
}
void MinigamesAnalytics::LevelFailed(const std::string& id, int level) {
    analytics_.LogEvent(LevelEvent<failed>(id, level));
}
void MinigamesAnalytics::LevelSkipped(const std::string& id, int level) {
    analytics_.LogEvent(LevelEvent<skipped>(id, level));
}
void MinigamesAnalytics::SendFunnelEvent(const std::string& id, int level,
                                         const std::string& gameState) {
    analytics_.LogEvent(MiniGameFunnelEvent(id, level, gameState));
}
