// A small game of its own beside the levels, such as one with pins. docs/minigames.md tells how one
// is added.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <functional>
#include <string>

class ILevelSelectView;
class Node;
struct Picture;

// Levels are counted from 0; players and analytics hear of one more.
struct PlayLevelData {
    int LevelIndex = 0;
    bool RunCompletedFlow = true;  // after a win a view waits until the player goes on
    Routine RewardFlow = {};       // runs in that view after a win, in place of the wait
    bool ShowPauseButton = true;
    std::string MinigameID = {};  // for analytics; without one they hear nothing

    // In the frame in which the level is won: who counts or pays does it here, since the player may
    // be gone in the next one. What follows only shows.
    std::function<void()> Won = [] {};
    // In place of playing: something of its art is missing or damaged, see the log.
    std::function<void()> CantBePlayed = [] {};
};

struct IMinigame {
    virtual ~IMinigame() = default;
    virtual const std::string& Id() const = 0;
    virtual std::string DisplayName() const = 0;  // this and the next one are translated
    virtual std::string PregameSubtitle() const = 0;
    virtual int NumLevels() const = 0;
    virtual const Picture* Icon() const = 0;  // or none
    virtual Node* CreatePregameBackground(Node& parent) const = 0;
    virtual ILevelSelectView* CreateLevelSelectView() const = 0;

    virtual Routine PlayLevel(PlayLevelData playLevelData, EnumeratorResult<bool> wonLevel) = 0;
    virtual Routine PreloadLevel(int levelIndex) = 0;
    virtual bool IsLevelReady(int levelIndex) const = 0;
    virtual Routine LoadAssets() = 0;  // ends also when they can't be had
    virtual bool AssetsReady() const = 0;
};
