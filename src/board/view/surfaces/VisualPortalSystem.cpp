/*
 * Places a copy of a template on every cell with a portal and plays an effect whenever a portal is
 * used. The looks are made once, in Initialize, and the PortalUsed connection handles the rest. A
 * board without a portal system gets neither.
 */
#include "VisualPortalSystem.h"

#include "board/game/GameBoard.h"
#include "board/gravity/PortalSystem.h"
#include "board/view/board/AddCopyOfTemplate.h"
#include "board/view/board/BoardEffect.h"
#include "engine/draw/cameras/sprite.h"

void VisualPortalSystem::Members(MemberList& m) {
    m("source", source_);
    m("destination", destination_);
    m("portalEntryEffect", portalEntryEffect_);
    m("portalExitEffect", portalExitEffect_);
    m("threads", portalColours_);
}

void VisualPortalSystem::Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) {
    visualBoard_ = &visualBoard;
    auto* const portals = gameBoard.GetSystem<PortalSystem>();
    if (!portals) return;
    portalUsed_ =
        portals->PortalUsed.Connect([this](Coord at, PortalType type) { OnPortalUsed(at, type); });
    for (const Cell& cell : gameBoard.Cells().Iterate(CellsFilter::AllCells))
        if (const auto* const portal = cell.Traits().Get<CellTraitPortal>())
            CreatePortalFX(cell, *portal);
}

void VisualPortalSystem::CreatePortalFX(const Cell& cell, const CellTraitPortal& portal) {
    // Every type other than Destination gets the source look, and OnPortalUsed divides the effects
    // in the same way.
    const TemplatePath& look =
        portal.portalType == PortalType::Destination ? destination_ : source_;
    Node* const made = look ? AddCopyOfTemplate(look, Owner()) : nullptr;
    if (!made) return;
    made->position = Vector3(Vector2(cell.coord));
    Node* const thread = made->FindNode("Thread");
    Sprite* const sprite = thread ? thread->Find<Sprite>() : nullptr;
    // Portals with the same id get the same colour, and ids beyond the list start over: with 3
    // colours, id 5 takes the one at index 2. The cast keeps the index in range for negative ids,
    // and the check for an empty list prevents a remainder by zero.
    if (sprite && !portalColours_.empty())
        sprite->tint = portalColours_[unsigned(portal.portalId) % portalColours_.size()];
}

void VisualPortalSystem::OnPortalUsed(Coord at, PortalType type) {
    constexpr float beforePieces = -2;
    SpawnEffectInstance(*visualBoard_,
                        type == PortalType::Destination ? portalExitEffect_ : portalEntryEffect_,
                        {float(at.x), float(at.y), beforePieces});
}
