/*
 * Links string names to the component classes for cell flashes, board and background highlights,
 * hints and debug labels. Each string repeats its class name exactly, and whatever looks up a
 * component by name depends on that spelling.
 */
#include "BoardHighlightSystem.h"
#include "VisualBoardBackgroundHighlight.h"
#include "VisualCellDebuggers.h"
#include "VisualCellHighlightSystem.h"
#include "VisualHintSystem.h"
#include "engine/node/component_classes.h"

void RegisterVisualHighlights() {
    RegisterComponent<VisualCellHighlight>("VisualCellHighlight");
    RegisterComponent<VisualCellHighlightSystem>("VisualCellHighlightSystem");
    RegisterComponent<BoardHighlightSystem>("BoardHighlightSystem");
    RegisterComponent<VisualBoardBackgroundHighlight>("VisualBoardBackgroundHighlight");
    RegisterComponent<VisualCellDebugger>("VisualCellDebugger");
    RegisterComponent<VisualCellDebuggers>("VisualCellDebuggers");
    RegisterComponent<VisualHint>("VisualHint");
    RegisterComponent<HintOutlineParticles>("HintOutlineParticles");
    RegisterComponent<VisualHintSystem>("VisualHintSystem");
}
