/*
 * Declares the events and the logger for minigame levels. Callers count levels from 0, while the
 * events carry numbers from 1; the conversion is made once, in the constructor of MinigameEvent,
 * so that derived events and the logger pass the index on unchanged.
 */
#pragma once
#include "IMinigameAnalytics.h"
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;
struct IAnalytics;

// The base of all minigame events, which have the minigame's id and the level.
struct MinigameEvent : BasicEvent {
    RequiredParam<int> LevelNumber;  // from 1
    RequiredParam<std::string> MinigameId;

    void Members(MemberList& m) override;
    MinigameEvent() = default;
    // For example, index 4 becomes LevelNumber 5. Don't add 1 before calling this.
    MinigameEvent(std::string minigameId, int levelIndex)
        : LevelNumber(levelIndex + 1), MinigameId(std::move(minigameId)) {}
};

// Passes the id and the index to the base and keeps the state text as given.
struct MiniGameFunnelEvent : MinigameEvent {
    RequiredParam<std::string> MiniGameState;

    MiniGameFunnelEvent() = default;
    MiniGameFunnelEvent(std::string minigameId, int levelIndex, std::string gameState)
        : MinigameEvent(std::move(minigameId), levelIndex), MiniGameState(std::move(gameState)) {}
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

class MinigamesAnalytics final : public IMinigameAnalytics {
public:
    explicit MinigamesAnalytics(IAnalytics& analytics) : analytics_(analytics) {}

    void LevelStarted(const std::string& minigameId, int levelIndex) override;
    void LevelCompleted(const std::string& minigameId, int levelIndex) override;
    void LevelAbandoned(const std::string& minigameId, int levelIndex) override;
    void LevelRetry(const std::string& minigameId, int levelIndex) override;
    void LevelFailed(const std::string& minigameId, int levelIndex) override;
    void LevelSkipped(const std::string& minigameId, int levelIndex) override;
    void SendFunnelEvent(const std::string& minigameId, int levelIndex,
                         const std::string& gameState) override;

private:
    // Not owned; it must outlive this object.
    IAnalytics& analytics_;
};

void AddMinigameEvents(EventClasses& events);
