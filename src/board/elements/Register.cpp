/*
 * Connects this folder's types to the rest of the board. RegisterBoardElements files components,
 * runtime states and settings under string names, in one registry for each kind. The Make
 * functions build the systems and hand each one the parts of the board that it works with.
 */
#include "Register.h"

#include "Cage.h"
#include "Carpet.h"
#include "CarpetSpawner.h"
#include "Cherry.h"
#include "CollectItem.h"
#include "DropCollectible.h"
#include "FirstHitNotMultiple.h"
#include "Honey.h"
#include "IncreaseOtherPieceGoalCounter.h"
#include "Jelly.h"
#include "LayerBlocker.h"
#include "Mirror.h"
#include "RemovableWithColoredItems.h"
#include "Spreader.h"
#include "board/attacks/IPowerComboSystem.h"
#include "board/matching/IMatchingSystem.h"

void RegisterBoardElements() {
    // The string is the key of the type, so renaming a class needs no change to it, but changing
    // the string changes the key.
    PieceComponentRegistry::Add<Cage>("Cage");
    PieceComponentRegistry::Add<Carpet>("Carpet");
    PieceComponentRegistry::Add<CarpetSpawner>("CarpetSpawner");
    PieceComponentRegistry::Add<Cherry>("Cherry");
    PieceComponentRegistry::Add<CollectItem>("CollectItem");
    PieceComponentRegistry::Add<DropCollectible>("DropCollectible");
    PieceComponentRegistry::Add<FirstHitNotMultiple>("FirstHitNotMultiple");
    PieceComponentRegistry::Add<Honey>("Honey");
    PieceComponentRegistry::Add<IncreaseOtherPieceGoalCounter>("IncreaseOtherPieceGoalCounter");
    PieceComponentRegistry::Add<Jelly>("Jelly");
    PieceComponentRegistry::Add<LayerBlocker>("LayerBlocker");
    PieceComponentRegistry::Add<Mirror>("Mirror");
    PieceComponentRegistry::Add<RemovableWithColoredItems>("RemovableWithColoredItems");

    Kinds<RuntimeState>::Add<CarpetState>("CarpetState");
    Kinds<RuntimeState>::Add<ColoredItemsState>("ColoredItemsState");
    Kinds<RuntimeState>::Add<FirstHitNotMultipleState>("FirstHitNotMultipleState");
    Kinds<RuntimeState>::Add<MirrorState>("MirrorState");

    // SpreaderSystem looks this block up by its type. Without it, the system stays idle.
    Kinds<SettingsBlock>::Add<SpreaderSystemSetup>("Spreader");
}

std::unique_ptr<ISystem> MakeCarpetAttackSystem(BoardParts& parts) {
    return std::make_unique<CarpetAttackSystem>(parts.board);
}

std::unique_ptr<ISystem> MakeSpreaderSystem(BoardParts& parts) {
    // The constructor connects to events of both systems, so they must exist by now.
    return std::make_unique<SpreaderSystem>(parts.board, parts.Get<IPowerComboSystem>(),
                                            parts.Get<IMatchingSystem>());
}

std::unique_ptr<ISystem> MakeCageSystem(BoardParts& parts) {
    return std::make_unique<CageSystem>(parts.board.Cells(), parts.Get<IMatchingSystem>(),
                                        parts.Get<IAttackSystem>());
}

// The collector learns of cherries only through PieceAdded, so it has to be connected before they
// are added.
std::unique_ptr<ISystem> MakeCherryCollectorSystem(BoardParts& parts) {
    return std::make_unique<CherryCollectorSystem>(parts.board.Pieces(),
                                                   parts.Get<IAttackSystem>());
}

// Reflect depends on this system, because nothing in Mirror itself fills in lastAttackInfo.
std::unique_ptr<ISystem> MakeMirrorSystem(BoardParts& parts) {
    return std::make_unique<MirrorSystem>(parts.Get<IAttackSystem>());
}
