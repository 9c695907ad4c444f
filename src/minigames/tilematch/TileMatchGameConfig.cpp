#include "TileMatchGameConfig.h"

#include "foundation/records/marks.h"

namespace tiles {
void TileMatchGameConfig::Members(MemberList& m) {
    m("CountUnlockFrozen", CountUnlockFrozen, AtLeast(1));
    m("SelectInterval", SelectInterval);
    m("OrderDifPerLayer", OrderDifPerLayer, AtLeast(1));
    m("GludedRotate", GludedRotate);
    m("GlueFarFxDistance", GlueFarFxDistance);
    m("TileCollectorOffSet", TileCollectorOffSet);
    m("SelectTileDivideHilight", SelectTileDivideHilight, AtLeast(1));
    m("OnSelectedTileScale", OnSelectedTileScale);
    m("TileMatchCamPos", TileMatchCamPos);
    m("TileMatchCamOrthographicSize", TileMatchCamOrthographicSize, AtLeast(1));
    m("MinCamWidth", MinCamWidth, AtLeast(1));
    m("LevelPosX", LevelPosX);
    m("LevelPosY", LevelPosY);
    m("TrayPos", TrayPos);
    m("ReturnTileGroupFirstPos", ReturnTileGroupFirstPos);
    m("TileCollectorCapacity", TileCollectorCapacity);
    m("TileCollectorExtendedCapacity", TileCollectorExtendedCapacity);
    m("UncoverIgnoreAbility", UncoverIgnoreAbility);
    m("EnableBoosters", EnableBoosters);
    m("CanNotUseUndoMessage", CanNotUseUndoMessage, Mark::SourceText);
    m("RevertTileMessage", RevertTileMessage, Mark::SourceText);
    m("CanNotUseMagicMessage", CanNotUseMagicMessage, Mark::SourceText);
}
}  // namespace tiles
