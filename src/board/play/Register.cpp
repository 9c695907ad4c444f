/*
 * Wires recorded levels and their playback into the program, in two separate steps.
 * RegisterGameboards tells the container which services exist and which types they answer to.
 * RegisterLevelRecordings ties data classes to short ids, so that a level or a recorded action can
 * be identified by its id.
 */
#include "BoardCommands.h"
#include "GameboardAccess.h"
#include "IBoardStage.h"
#include "IVisualGameboardFacade.h"
#include "LevelRecordingActions.h"
#include "LevelRecordings.h"
#include "LevelSmokeTest.h"
#include "board/spawning/IDynamicDifficultyAdjustment.h"
#include "boot/di/Container.h"
#include "engine/files/roots.h"
#include "engine/host/facts.h"
#include "engine/node/content_check.h"
#include "foundation/console/commands.h"

namespace {
struct DefaultLevelRecordings final : LevelRecordings {
    // The container is given no dependencies for this class, so folder and version have to come
    // from the globals here.
    DefaultLevelRecordings() : LevelRecordings(fileRoots.data + "/Recordings", hostFacts.version) {}
};
}  // namespace

void RegisterGameboards(Container& c) {
    c.AddClass<DefaultLevelRecordings>("LevelRecordings").As<LevelRecordings>();
    // Registered under its interface and under its own class, because BoardCommands below asks for
    // GameboardAccess itself.
    c.AddClass<GameboardAccess, IGameBoardClientSettings, LevelRecordings,
               IVisualGameboardFacadeFactory>("GameboardAccessBuilder")
        .As<IGameboardAccess, GameboardAccess>();
    c.AddClass<BoardCommands, Commands, GameboardAccess, LevelRecordings, IBoardStage,
               IDynamicDifficultyAdjustmentDataIds>("BoardCommands")
        .As<ILevelTutorialDriver>();
}

void RegisterLevelRecordings() {
    RegisterData<LevelSmokeTestAsset>(LevelSmokeTestAsset::folder);
    Kinds<LevelData>::Add<LevelData>("Lvl");
    // Each action class needs an id of its own within this family, or the id couldn't tell two of
    // them apart.
    Kinds<LevelRecordingActionData>::Add<MakeMoveActionData>("RecInput");
    Kinds<LevelRecordingActionData>::Add<PlacePowerPieceActionData>("RecPiece");
    Kinds<LevelRecordingActionData>::Add<HoldPieceActionData>("RecHold");
    Kinds<LevelRecordingActionData>::Add<DetonateActionData>("RecFire");
    Kinds<LevelRecordingActionData>::Add<UseBoosterActionData>("UseBoost");
    Kinds<LevelRecordingActionData>::Add<DDAActionData>("DDA");
    Kinds<LevelRecordingActionData>::Add<AddMovesActionData>("RecMoves");
    Kinds<LevelRecordingActionData>::Add<InputGateActionData>("RecGate");
    Kinds<LevelRecordingActionData>::Add<TouchPuzzleActionData>("RecTouch");
}
