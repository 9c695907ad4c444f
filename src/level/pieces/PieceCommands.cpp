#include "PieceCommands.h"

#include "IPieceProgressionController.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

PieceCommands::PieceCommands(Commands& commands, IPieceProgressionController& pieces) {
    commands.Add("Pieces.Next", "Prints how close the next piece is, and the last one", [&pieces] {
        const int level = pieces.GetCurrentLevel();
        const int steps = pieces.GetNextPieceTargetStep() - pieces.GetNextPieceCurrentStep();
        const auto next = pieces.GetNextPieceId();
        PrintLine(next ? Format("next {0} {1}", *next, level + steps) : "next none");
        PrintLine(pieces.ShouldRun() ? Format("step {0} of {1}", pieces.GetNextPieceCurrentStep(),
                                              pieces.GetNextPieceTargetStep())
                                     : "step none");
        PrintLine("reached " + pieces.GetPreviousPieceId().value_or("none"));
    });
}
