// Sends the analytics events of minigames. Levels are counted from 0.
#pragma once
#include <string>

struct IMinigameAnalytics {
    virtual ~IMinigameAnalytics() = default;
    virtual void LevelStarted(const std::string& minigameId, int levelIndex) = 0;
    virtual void LevelCompleted(const std::string& minigameId, int levelIndex) = 0;
    virtual void LevelAbandoned(const std::string& minigameId, int levelIndex) = 0;
    virtual void LevelRetry(const std::string& minigameId, int levelIndex) = 0;
    virtual void LevelFailed(const std::string& minigameId, int levelIndex) = 0;
    virtual void LevelSkipped(const std::string& minigameId, int levelIndex) = 0;
    virtual void SendFunnelEvent(const std::string& minigameId, int levelIndex,
                                 const std::string& gameState) = 0;
};
