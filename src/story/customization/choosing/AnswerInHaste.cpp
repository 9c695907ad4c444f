#include "AnswerInHaste.h"

#include "IChooseCustomizationView.h"
#include "ICustomizableVariationButtonFactory.h"
#include "engine/canvas/button.h"
#include "ui/views/stack/IView.h"

static void TakeFirst(IChooseCustomizationView& view) {
    const auto choices = view.Choices();
    if (!choices.empty()) choices.front().button->ButtonClicked.Raise();
    view.AcceptClicked.Raise();
}

void AnswerInHaste(IView& view) {
    if (auto* const choosing = dynamic_cast<IChooseCustomizationView*>(&view))
        return TakeFirst(*choosing);
    if (auto* const other = dynamic_cast<IAnsweredInHaste*>(&view)) return other->AnswerInHaste();
    for (Button* const button : view.Root().FindAllBelow<Button>())
        if (button->Running() && button->Usable()) return button->Press();
}
