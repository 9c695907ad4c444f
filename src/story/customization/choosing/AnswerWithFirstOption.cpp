#include "AnswerWithFirstOption.h"

#include "IChooseCustomizationView.h"
#include "ICustomizableVariationButtonFactory.h"
#include "engine/canvas/button.h"
#include "ui/views/stack/IView.h"

static void AcceptFirstOption(IChooseCustomizationView& view) {
    const auto choices = view.Choices();
    if (!choices.empty()) choices.front().button->ButtonClicked.Raise();
    view.AcceptClicked.Raise();
}

void AnswerWithFirstOption(IView& view) {
    if (auto* const choosing = dynamic_cast<IChooseCustomizationView*>(&view))
        return AcceptFirstOption(*choosing);
    if (auto* const other = dynamic_cast<IAnswersWithFirstOption*>(&view))
        return other->AnswerWithFirstOption();
    for (Button* const button : view.Root().FindAllBelow<Button>())
        if (button->Running() && button->IsUsable()) return button->Press();
}
