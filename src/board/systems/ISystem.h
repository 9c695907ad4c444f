// A board is its systems, in one fixed order. A system is an ISystem and whatever else of these it
// needs: class GravitySystem : public ISystem, public ITickableSystem, public IGravitySystem.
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

// Keeps the board from being judged while it is at work without a routine of the board: things that
// fly, or wait for their moment.
struct IWorkingSystem {
    virtual ~IWorkingSystem() = default;
    virtual bool IsAtWork() const = 0;
};

// Gets the level before anything starts. The document lives as long as the board.
struct ILevelDataLoadingSystem {
    virtual ~ILevelDataLoadingSystem() = default;
    virtual void LoadLevelData(const LevelData& levelData) = 0;
};

// Names what it remembers from tick to tick, as far as no piece shows it: part of the board's hash.
struct IHashedSystem {
    virtual ~IHashedSystem() = default;
    virtual void Members(MemberList& m) = 0;
};
