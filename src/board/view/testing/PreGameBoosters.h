// Places power pieces at the start of a level, as boosters and win streaks do in the game.
#pragma once
#include "board/boosters/IBoosterUtility.h"
#include "engine/node/component.h"
#include "foundation/fibers/fiber.h"
#include "foundation/records/members.h"

struct IGameboardFacade;

NAMED_ENUM(PreGameBooster, None, Rocket, Bomb, Magic, Seeker, DoubleMagic)

// Chooses the boosters for levels that developers play. Read from
// content/LevelTesting/PreGameBoosters.json
struct PreGameBoostersConfig {
    static constexpr const char* path = "LevelTesting/PreGameBoosters";

    bool isFeatureEnabled = false;
    std::vector<PreGameBooster> winStreakLevel1, winStreakLevel2, winStreakLevel3;
    int winStrikeLevel = 0;  // chooses one of the three lists; 0: none
    bool unlimitedRocket = false, unlimitedBomb = false, unlimitedMagic = false;
    bool isSuperMagicActive = false;

    void Members(MemberList& m);
    std::vector<std::string> GetBoosters() const;  // ids, in the order of placing
};

class PreGameBoosters : public Component, public IBoosterResultHandler {
public:
    void Initialize(IGameboardFacade& gameboardFacade, IBoosterUtility* boosterUtility,
                    const PreGameBoostersConfig& config);

    void BoosterTriggered() override {}
    void BoosterCancelled() override {}

private:
    Routine AddPreGameBoosters(std::vector<std::string> boosters);
    bool IsBoardBusy() const;

    IGameboardFacade* gameboardFacade_ = nullptr;
    IBoosterUtility* boosterUtility_ = nullptr;
    Fiber placementFiber_, boosterFiber_;
};
