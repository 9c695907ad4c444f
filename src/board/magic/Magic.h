// Magics clear all pieces of one colour: that of their partner in a swap, or the most common one.
// In double mode, they also clear a second colour.
#pragma once
#include "board/definitions/PieceComponent.h"
#include "board/model/MatchColors.h"

#include <vector>

struct Magic final : PieceComponent {
    std::string idToTarget;  // the id of the pieces that it attacks
    // Cells with one of these pieces on the top layer don't count when magics look for the most
    // common colour.
    std::vector<std::string> ignoreTargetsAtCellsContainingIds;
    MatchColors fallbackColor = MatchColors::Red;  // if other magics have claimed all colours

    // All in seconds.
    float attackDuration = 0;
    float extraAttackDurationPerAdditionalColor = 1.5f;
    float searchForTargetsDuration = 0;
    float initialSearchForTargetsDelay = 0, searchForTargetsInterval = 0;
    float initialSearchForGravityTargetsDelay = 0, searchForGravityTargetsInterval = 0;
    float delayBetweenColorCheck = 1;
    float maxDelayBetweenTargets = 0;  // between pieces that it turns into power pieces
    float delayBeforeDetonating = 0;   // before the power pieces go off
    float failDuration = 0;            // unused, but content may set it

    void Members(MemberList& m) override;
    std::string FindMissingRequirement(const PieceDefinition& own,
                                       const PieceDefinitions& all) const override;
    void PieceInitialized(Piece& piece) const override;

    void ChooseColour(Piece& piece) const;  // gives a magic without a colour the most common one
};
