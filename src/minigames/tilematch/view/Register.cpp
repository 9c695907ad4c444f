/*
 * Makes the minigame known to the rest of the program, in two steps. RegisterTileMatch() tells the
 * container how to build the sounds, the minigame and its commands, and which of them need each
 * other. RegisterTileMatchClasses() registers the components, the level files and the config under
 * their names, and needs no container.
 */
#include "FxAnimationViews.h"
#include "GameplayScene.h"
#include "TileMatchViews.h"
#include "TileView.h"
#include "TilesCommands.h"
#include "boot/di/Container.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/node/component_classes.h"
#include "story/media/IManagedSoundEffectPlayer.h"
#include "story/media/IMusicController.h"
#include "story/media/ISoundAssetLoader.h"
#include "story/media/ISoundLevels.h"

void RegisterTileMatch(Container& c) {
    constexpr auto name = "TileMatchSystem";
    // The types after the class are what its constructor takes, here and in the calls below, so a
    // change to a constructor's parameters has to be repeated here.
    c.AddClass<tiles::SoundManager, IManagedSoundEffectPlayer, IMusicController, ISoundAssetLoader,
               ISoundLevels>("TileMatchSoundManager")
        .As<tiles::SoundManager>();
    c.Add<tiles::TileMatchSystem, IMinigamesRegistry, MinigameServices, tiles::SoundManager>(name);
    // The minigame is a member of the system, and is offered from there. The commands therefore
    // get the same object that the system has put into the registry, and see its latest level.
    c.Provides(name, &tiles::TileMatchSystem::minigame).As<tiles::TileMatchMiniGame>();
    c.AddClass<tiles::TilesCommands, Commands, tiles::TileMatchMiniGame, MinigameInPlay,
               LumoraMinigamesFlowsFactory, MinigamesVisitServices>("TilesCommands");
}

void RegisterTileMatchClasses() {
    SetSortingLayers({"Default", "Top", "Highlight"});  // in the order of TileSortingLayer
    RegisterComponent<tiles::AutoFading>("AutoFading");
    RegisterComponent<tiles::Autorotate>("Autorotate");
    RegisterComponent<tiles::ChainFxAnimationView>("ChainFxAnimationView");
    RegisterComponent<tiles::FrozenFxAnimationView>("FrozenFxAnimationView");
    RegisterComponent<tiles::GameplayScene>("GameplayScene");
    RegisterComponent<tiles::GeneratorFxAnimationView>("GeneratorFxAnimationView");
    RegisterComponent<tiles::GluedFxAnimationView>("GluedFxAnimationView");
    RegisterComponent<tiles::GoldFxAnimationView>("GoldFxAnimationView");
    RegisterComponent<tiles::HelperButton>("HelperButton");
    RegisterComponent<tiles::PopView>("PopView");
    RegisterComponent<tiles::TileCollectorView>("TileCollectorView");
    RegisterComponent<tiles::TileMatchGameView>("TileMatchGameView");
    RegisterComponent<tiles::TileMatchLesson>("TileMatchLesson");
    RegisterComponent<tiles::TileMatchSelectLevelGameView>("TileMatchSelectLevelGameView");
    RegisterComponent<tiles::TileView>("TileView");
    RegisterComponent<tiles::ToastUIView>("ToastUIView");
    // The same archive name goes to the base class of TileMatchMiniGame, so both use the one
    // constant.
    RegisterMinigameFiles<tiles::TileMatchLevel>(tiles::TileMatchMiniGame::archive);
    RegisterData<tiles::TileMatchGameConfig>("TileMatchGameConfig");
}
