// Every file below content/ is read once, so that a fault is found also in a screen that nobody
// opened.
#include "board/game/BoardAssets.h"
#include "board/level/LevelData.h"
#include "board/level/LevelFaults.h"
#include "board/targets/TargetEvaluators.h"
#include "boot/di/DIContainer.h"
#include "boot/start/Modules.h"
#include "engine/canvas/look.h"
#include "engine/draw/picture.h"
#include "engine/host/register.h"
#include "engine/node/content_check.h"
#include "engine/node/node_tree.h"

#include <gtest/gtest.h>

namespace {
// The board's rules know no engine, so they read their files themselves.
template <class T> std::string FaultOf(std::string_view text) {
    const auto read = T::Read(text);
    return read ? "" : read.error();
}

const std::string folder = SOURCE_FOLDER "/content";

std::string FaultOfMainLevel(std::string_view text) {
    static const auto assets = BoardAssets::Load(folder);
    if (!assets) return assets.error();
    const auto level = LevelData::Read(text);
    if (!level) return level.error();
    const std::string unknown = LevelFaults::FindUnknownPiece(**level, assets->definitions);
    if (!unknown.empty()) return "nobody knows the piece \"" + unknown + "\"";
    return LevelFaults::HasSingleColour(**level) ? "with a single colour it never rests" : "";
}
}  // namespace

TEST(Content, IsWithoutFaults) {
    RegisterEngine();
    DIContainer container;
    RegisterRooms(container);
    AddTextFiles("EngineSettings", FaultOf<GameBoardSettings>);
    AddTextFiles("GameBoard/PieceDefinitions", FaultOf<PieceDefinitions>);
    AddTextFiles("TargetEvaluators", FaultOf<TargetEvaluators>);
    AddTextFiles("levels/main/", FaultOfMainLevel);
    AddTextFiles("levels/", FaultOf<LevelData>);
    ASSERT_TRUE(OpenPictures(CONTENT_FOLDER "/pictures"));
    NodeTree tree;
    ASSERT_TRUE(Templates(ReadFilesBelow(folder)).FindData<Look>("look"));
    for (const std::string& fault : CheckContent(folder)) ADD_FAILURE() << fault;
}
