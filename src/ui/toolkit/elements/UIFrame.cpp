#include "UIFrame.h"

#include "UIElement.h"
#include "engine/node/guard.h"
#include "engine/node/laying_out.h"

#include <utility>
#include <vector>

namespace {
// Ends the loop if two elements keep changing each other.
constexpr int mostRounds = 1000;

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
    UIFrame::Starts.Raise();
    for (int i = 0; i < mostRounds; ++i)
        if (!LayOutMarked() && !FillMarked()) return;
}

void Listen() { static const Connection listening = layingOut.Connect(Finish); }
}  // namespace

void UIFrame::Mark(UIElement& element) {
    Listen();
    markedElements.emplace_back(element);
}

void UIFrame::Mark(IUIWidget& widget) {
    Listen();
    markedWidgets.emplace_back(widget);
}

void UIFrame::MarkLate(IUIWidget& widget) {
    Listen();
    lateWidgets.emplace_back(widget);
}

void UIFrame::ForgetLate(const IUIWidget& widget) {
    std::erase_if(lateWidgets, [&](const auto& one) { return one.Get() == &widget; });
}
