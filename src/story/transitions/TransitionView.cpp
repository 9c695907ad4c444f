/*
 * Fills in a transition's text and background, both of which are optional parts of the template.
 */
#include "TransitionView.h"

#include "engine/canvas/text.h"
#include "engine/node/find_original.h"
#include "foundation/records/marks.h"
#include "ui/languages/L.h"

void TransitionView::Members(MemberList& m) {
    m("textField", textField_);
    m("defaultText", defaultText_, Mark::SourceText);
    m("backgroundRoot", backgroundRoot_,
      "Where backgrounds are added; if it's missing, there are none");
}

void TransitionView::SetCustomText(const std::string& text) {
    if (textField_) textField_->Set(text.empty() ? L::Get(defaultText_) : text);
}

void TransitionView::SetCustomBackground(const std::string& background) {
    // An empty path means that no custom background was asked for.
    if (!backgroundRoot_ || background.empty()) return;
    // The copy is placed at the origin of backgroundRoot_. An unknown path adds nothing.
    if (const Node* const original = FindOriginal(background))
        backgroundRoot_->Add(original->Copy()).position = {};
}
