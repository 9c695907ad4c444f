/*
 * Shows one tile and the tray with views whose nodes lack some of the parts that a full scene has.
 * The node templates are written as text in the test, copied into a scene and then connected with
 * a small played level. The test passes when nothing throws and the expected nodes are active.
 */
#include "engine/draw/cameras/register.h"
#include "engine/draw/picture.h"
#include "engine/motion/register.h"
#include "engine/node/node_tree.h"
#include "minigames/tilematch/tile_game.h"
#include "minigames/tilematch/view/GameplayScene.h"
#include "minigames/tilematch/view/PlayedTiles.h"
#include "minigames/tilematch/view/TileView.h"
#include "story/media/MusicController.h"
#include "story/media/sound_bench.h"

using namespace tiles;

void RegisterTileMatchClasses();

TEST_F(SoundBench, TableWorksWithoutOptionalParts) {
    // The templates name their components as text, so the classes are registered before the first
    // copy is made.
    RegisterDrawing();
    RegisterMotion();
    RegisterTileMatchClasses();
    Templates written([](const std::string& path) {
        // Any path other than Tray gives the tile's template. Seven has a ClipPlayer and Eight has
        // none, so the tray has to cope with both.
        return path == "Tray" ? R"({ TileCollectorView: { tileCollector7: "Seven",
                                         tileCollector8: "Eight", softness: "Seven" },
                                     children: { Seven: { ClipPlayer: {} }, Eight: {} } })"
                              : R"({ SortingGroup: {},
                                     TileView: { tileImg: "Cloth", scissors: "Scissors" },
                                     children: { Cloth: { Sprite: {} }, Scissors: {} } })";
    });
    ManagedSoundEffectPlayer effects{factory};
    ManagedMusicPlayer tracks{factory};
    MusicController music{tracks, levels};
    PlayedTiles played(
        LevelFrom(R"({ layers: [[[0, 0, "dots"], [1, 0, "dots"], [2, 0, "dots"]]] })"), {},
        {effects, music, loader, levels});
    const Picture dots;
    // The name has to be the one that the level gives its cloths.
    played.gameAssets.PushObject("dots", &dots);
    NodeTree tree;
    Node& scene = tree.CurrentScene();
    ObjectPoolManager pool(played.gameAssets, scene);

    Node& tile = *written.Copy("Tile", scene);
    tile.Find<TileView>()->Show(played.context.gameManager.TotalTileControllerOnMap.front(),
                                played.gameAssets, pool);
    EXPECT_TRUE(tile.Active());

    Node& tray = *written.Copy("Tray", scene);
    tray.Find<TileCollectorView>()->Show(played);
    // This changes the game's state. No frames run here, so the view is updated by hand to take it
    // over.
    played.context.tileCollector.AddAdditionalSlot();
    tray.Find<TileCollectorView>()->OnUpdate();
    EXPECT_TRUE(tray.FindNode("Eight")->Active());
}
