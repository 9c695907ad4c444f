#include "UIFrame.h"

#include "UIElement.h"
#include "engine/node/guard.h"
#include "engine/node/layout_finished.h"

#include <utility>
#include <vector>

namespace {
// Ends the loop if two elements keep changing each other.
constexpr int maxRounds = 1000;

std::vector<Ref<UIElement>> markedElements;
std::vector<Ref<IUIWidget>> markedWidgets, lateWidgets;

// Returns true if anything was laid out.
bool LayOutMarked() {
    bool any = false;
    std::vector<Ref<UIElement>> waiting;
    for (const Ref<UIElement>& element : std::exchange(markedElements, {})) {
        if (!element || !element->Running() || !element->NeedsLayout()) continue;
        if (element->WaitsForAncestor()) {
            waiting.push_back(element);
            continue;
        }
        any = true;
        Guard("DoLayout", *element, [&] { element->DoLayout(); });
    }
    markedElements.insert(markedElements.end(), waiting.begin(), waiting.end());
    return any;
}

void Fill(const Ref<IUIWidget>& widget) {
    Guard("UpdateGeometry", dynamic_cast<Component&>(*widget),
          [&] { widget->TryUpdateGeometry(); });
}

bool FillMarked() {
    const auto marked = std::exchange(markedWidgets, {}), late = std::exchange(lateWidgets, {});
    for (const Ref<IUIWidget>& widget : marked)
        if (widget && dynamic_cast<Component&>(*widget).Running()) Fill(widget);
    for (const Ref<IUIWidget>& widget : late) {
        if (!widget) continue;
        widget->MarkAsChanged();
        Fill(widget);
    }
    return !marked.empty() || !late.empty();
}

void Finish() {
    UIFrame::UpdateStarts.Raise();
    for (int i = 0; i < maxRounds; ++i)
        if (!LayOutMarked() && !FillMarked()) return;
}

void ConnectToLayout() { static const Connection listening = layoutFinished.Connect(Finish); }
}  // namespace

void UIFrame::Mark(UIElement& element) {
    ConnectToLayout();
    markedElements.emplace_back(element);
}

void UIFrame::Mark(IUIWidget& widget) {
    ConnectToLayout();
    markedWidgets.emplace_back(widget);
}

void UIFrame::MarkLate(IUIWidget& widget) {
    ConnectToLayout();
    lateWidgets.emplace_back(widget);
}

void UIFrame::ForgetLate(const IUIWidget& widget) {
    std::erase_if(lateWidgets, [&](const auto& one) { return one.Get() == &widget; });
}
