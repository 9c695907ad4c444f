// A board consists of its systems, in a fixed order. Each system is an ISystem and implements
// whichever of the other interfaces it needs:
// class GravitySystem : public ISystem, public ITickableSystem, public IGravitySystem.
#pragma once

class LevelData;
class MemberList;

struct ISystem {
    virtual ~ISystem() = default;
    virtual void Start() {}
};

struct ITickableSystem {
    virtual ~ITickableSystem() = default;
    virtual void Tick() = 0;
};

struct IDestructorSystem {
    virtual ~IDestructorSystem() = default;
    virtual void OnDestroy() = 0;
};

// While such a system is at work, the board isn't stable, so most levels can't be won or lost. For
// work that isn't done in the board's own routines, such as things that fly or wait.
struct IWorkingSystem {
    virtual ~IWorkingSystem() = default;
    virtual bool IsBusy() const = 0;
};

// Receives the level before anything starts. The level's data exists as long as the board.
struct ILevelDataLoadingSystem {
    virtual ~ILevelDataLoadingSystem() = default;
    virtual void LoadLevelData(const LevelData& levelData) = 0;
};

// Adds what the system remembers between ticks to the board's hash, unless the pieces already show
// it.
struct IHashedSystem {
    virtual ~IHashedSystem() = default;
    virtual void Members(MemberList& m) = 0;
};
