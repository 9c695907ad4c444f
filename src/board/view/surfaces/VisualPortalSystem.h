// Marks the cells with portals, through which pieces fall to another place. Portals that belong
// together have threads of the same colour.
#pragma once
#include "board/level/Traits.h"
#include "board/systems/fwd.h"
#include "board/view/board/VisualBoard.h"
#include "engine/node/template_path.h"
#include "foundation/values/colour.h"

class VisualPortalSystem : public VisualSystem {
public:
    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;

private:
    void CreatePortalFX(const Cell& cell, const CellTraitPortal& portal);
    void OnPortalUsed(Coord at, PortalType type);

    TemplatePath source_, destination_;  // their children "Thread" are tinted
    TemplatePath portalEntryEffect_, portalExitEffect_;
    std::vector<Colour> portalColours_;  // chosen by the portal's id
    VisualBoard* visualBoard_ = nullptr;
    Connection portalUsed_;
};
