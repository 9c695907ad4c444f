/*
 * Registers the gravity components and settings under string names, and builds the gravity and
 * portal systems from a board's parts.
 */
#include "Register.h"

#include "DisabledGravitySystem.h"
#include "GravitySystem.h"
#include "GravitySystemSettings.h"
#include "PortalSystem.h"

void RegisterBoardGravity() {
    PieceComponentRegistry::Add<Gravity>("Gravity");
    PieceComponentRegistry::Add<GravityBlocker>("GravityBlocker");

    Kinds<SettingsBlock>::Add<GravitySystemSettings>("Gravity");
}

std::unique_ptr<ISystem> MakeGravitySystem(BoardParts& parts) {
    // With gravity switched off, the board still gets a system object, not null.
    if (!parts.params.enableGravity) return std::make_unique<DisabledGravitySystem>();
    return std::make_unique<GravitySystem>(parts.board);
}

std::unique_ptr<ISystem> MakePortalSystem(BoardParts& parts) {
    return std::make_unique<PortalSystem>(parts.board, parts.Get<IGravitySystem>());
}
