// How the cloths behave, as TileMatchGameConfig.json has it. Lengths are units of which a phone is
// 10 wide; 0 0 is its middle, and y goes up.
#pragma once
#include "TileData.h"

namespace tiles {
struct TileMatchGameConfig {
    // A cloth is one wide and one high: neighbours are told by that.
    static constexpr Vector3 TileSize{1, 1, 1};

    int CountUnlockFrozen = 3;    // stages of starch; each cloth taken is one more
    float SelectInterval = 1000;  // seconds; who holds a cloth for longer puts it down again
    int OrderDifPerLayer = 3;     // between what is drawn of two layers
    float GludedRotate = 5;       // degrees, when a pair comes apart
    float GlueFarFxDistance = 0.4f;
    float TileCollectorOffSet = 0.15f;  // between two places of the tray
    float SelectTileDivideHilight = 4;  // a touched cloth rises by one of so many parts
    float OnSelectedTileScale = 1.1f;
    Vector2 TileMatchCamPos{0, 1};
    float TileMatchCamOrthographicSize = 9;       // half of the height that is always seen
    float MinCamWidth = 10;                       // that is always seen
    float LevelPosX = 0, LevelPosY = 3;           // the middle of each level
    Vector2 TrayPos{0, -4.1f};                    // the middle of the tray
    Vector2 ReturnTileGroupFirstPos{4.2f, 5.5f};  // cloths that come back lie below each other
    // Nobody asks for these two: the tray has 7 places, and 8 with the booster.
    int TileCollectorCapacity = 7, TileCollectorExtendedCapacity = 8;
    std::vector<TileAbility> UncoverIgnoreAbility{TileAbility::FrozenAbility};
    bool EnableBoosters = true;

    std::string CanNotUseUndoMessage = "Can not use undo";
    std::string RevertTileMessage = "Can not use revert Tile";
    std::string CanNotUseMagicMessage = "Can not use magic. At Least 3 tiles available";

    void Members(MemberList& m);
};

// What holds for abilities in all levels.
namespace TileConfigs {
constexpr bool HasCondition(TileAbility ability) {
    using enum TileAbility;
    return ability == FrozenAbility || ability == GluedAbility || ability == GoldAbility ||
           ability == LockAbility || ability == GeneratorAbility;
}
constexpr TileAbility AbilityWithFx[] = {TileAbility::GluedAbility, TileAbility::FrozenAbility,
                                         TileAbility::GoldAbility, TileAbility::LockAbility,
                                         TileAbility::GeneratorAbility};
constexpr const char* AbilityFxPostfix = "Fx";
}  // namespace TileConfigs
}  // namespace tiles
