// The settings in TileMatchGameConfig.json. A phone is 10 units wide, y points up, and the middle
// of the screen is at TileMatchCamPos. GameplayContext.json has to place the mat at LevelPosX and
// LevelPosY, and the squares of the tray TileCollectorOffSet apart. There, a unit is 108 long.
#pragma once
#include "TileData.h"

namespace tiles {
struct TileMatchGameConfig {
    // Cloths must be one unit wide and high, because two of them count as neighbours at a distance
    // of 1.
    static constexpr Vector3 TileSize{1, 1, 1};

    int CountUnlockFrozen = 3;    // stages of starch
    float SelectInterval = 1000;  // seconds; a cloth that is held for longer is put down
    int OrderDifPerLayer = 3;     // difference in drawing order between two layers
    float GludedRotate = 5;       // degrees, when a pair comes apart
    float GlueFarFxDistance = 0.4f;
    float TileCollectorOffSet = 0.15f;  // gap between two places on the tray
    float SelectTileDivideHilight = 4;  // a touched cloth rises by 1 divided by this
    float OnSelectedTileScale = 1.1f;
    Vector2 TileMatchCamPos{0, 1};
    float TileMatchCamOrthographicSize = 9;       // half of the height that is always visible
    float MinCamWidth = 10;                       // the width that is always visible
    float LevelPosX = 0, LevelPosY = 3;           // the middle of each level
    Vector2 TrayPos{0, -4.1f};                    // the middle of the tray
    Vector2 ReturnTileGroupFirstPos{4.2f, 5.5f};  // returned cloths are placed from here downwards
    // These two are unused: the tray has 7 places, and 8 with the booster.
    int TileCollectorCapacity = 7, TileCollectorExtendedCapacity = 8;
    std::vector<TileAbility> UncoverIgnoreAbility{TileAbility::FrozenAbility};
    bool EnableBoosters = true;

    std::string CanNotUseUndoMessage = "Can not use undo";
    std::string RevertTileMessage = "Can not use revert Tile";
    std::string CanNotUseMagicMessage = "Can not use magic. At Least 3 tiles available";

    void Members(MemberList& m);
};

// Facts about abilities that are the same in all levels.
namespace TileConfigs {
constexpr bool HasCondition(TileAbility ability) {
    using enum TileAbility;
    return ability == FrozenAbility || ability == GluedAbility || ability == GoldAbility ||
           ability == LockAbility || ability == GeneratorAbility;
}
// Each needs a template in GameplayContext.json, with its name and AbilityFxPostfix.
constexpr TileAbility AbilityWithFx[] = {TileAbility::GluedAbility, TileAbility::FrozenAbility,
                                         TileAbility::GoldAbility, TileAbility::LockAbility,
                                         TileAbility::GeneratorAbility};
constexpr const char* AbilityFxPostfix = "Fx";
}  // namespace TileConfigs
}  // namespace tiles
