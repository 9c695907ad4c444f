// A small game besides the main levels, such as the one with the pins. See docs/minigames.md for
// how to add one.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <functional>
#include <string>

class ILevelSelectView;
class Node;
struct Picture;

// Levels are counted from 0 here, but from 1 for players and in analytics events.
struct PlayLevelData {
    int LevelIndex = 0;
    bool RunCompletedFlow = true;  // show the shared view after a win
    Routine RewardFlow = {};       // runs while the view after a win is open
    bool ShowPauseButton = true;
    std::string MinigameID = {};  // for analytics events; empty if a developer plays a level file

    // Called in the frame in which the level is won. Count the win and grant rewards here, because
    // the player may quit right after it. Everything later only shows them.
    std::function<void()> Won = [] {};
    // Called instead of playing if files are missing or damaged; the log has the reason.
    std::function<void()> OnCantBePlayed = [] {};
};

struct IMinigame {
    virtual ~IMinigame() = default;
    // Players' progress is saved under this id, so it must stay the same. It may differ from the
    // name of the archive: "PullThePin" is in "PullThePins".
    virtual const std::string& Id() const = 0;
    virtual std::string DisplayName() const = 0;      // translated
    virtual std::string PregameSubtitle() const = 0;  // translated; may be empty
    virtual int NumLevels() const = 0;
    virtual const Picture* Icon() const = 0;  // may be null
    virtual Node* CreatePregameBackground(Node& parent) const = 0;
    virtual ILevelSelectView* CreateLevelSelectView() const = 0;

    virtual Routine PlayLevel(PlayLevelData playLevelData, EnumeratorResult<bool> wonLevel) = 0;
    virtual Routine PreloadLevel(int levelIndex) = 0;
    virtual bool IsLevelReady(int levelIndex) const = 0;
    virtual Routine LoadAssets() = 0;  // also ends if they can't be loaded
    virtual bool AssetsReady() const = 0;
};
