#include "TutorialStepLogic.h"
#include "board/model/Cells.h"
#include "board/systems/IGameBoard.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"

std::string TutorialOverlay::FindMissingCell(const TutorialStepWithOverlay& data,
                                             IGameBoard& board) {
    for (const Coord at : data.inputMask)
        if (!board.Cells().Get(at, CellsFilter::OnlyEnabledCells))
            return Format("the board has no cell at {0} {1}", at.x, at.y);
    return "";
}

Routine TutorialOverlay::Show(const TutorialStepWithOverlay& data, std::vector<Coord> cells,
                              std::vector<std::string> elements, ITutorialVisuals& visuals) {
    std::vector<Routine> all{visuals.ShowHighlightOverlay(std::move(cells), std::move(elements))};
    if (!data.text.empty()) all.push_back(visuals.ShowDialog(data.text, data.dialogPosition));
    return FiberHelper::RunParallel(std::move(all));
}

Routine TutorialOverlay::Hide(ITutorialVisuals& visuals) {
    return FiberHelper::RunParallel({visuals.HideDialog(), visuals.HideHighlightOverlay()});
}

Routine TutorialOverlay::RunWithOverlay(Routine inner, const TutorialStepWithOverlay* data,
                                        TutorialStage* stage) {
    ITutorialVisuals& visuals = stage->visuals;
    stage->CloseInput();
    co_yield stage->RestoreInputOnExit();
    if (data->inputMask.empty())
        visuals.HideInputAnimation();
    else
        visuals.ShowInputAnimation(data->inputMask, TutorialInputAnimation::Default);
    co_yield Show(*data, data->focusedCells, {}, visuals);
    stage->RestrictInput(data->inputMask);
    stage->OpenInput();
    co_yield std::move(inner);
    co_yield Hide(visuals);
}
