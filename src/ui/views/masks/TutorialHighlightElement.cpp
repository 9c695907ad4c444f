#include "TutorialHighlightElement.h"

#include "engine/node/node.h"
#include "foundation/records/members.h"

void TutorialHighlightUtils::SetHighlightLayer(Node& element) {
    element.SetLayerRecursively(tutorialHighlightsLayer);
}

// Sets the layer in every frame, because views and canvases give everything in them their own
// layer.
void TutorialHighlightLayerSetter::OnUpdate() {
    TutorialHighlightUtils::SetHighlightLayer(Owner());
}
void TutorialHighlightLayerSetter::ApplyTo(DrawScope& scope) {
    scope.UseOwnLayer(tutorialHighlightsLayer);
}

void TutorialHighlightElement::Members(MemberList& m) { m("id", id_); }
void TutorialHighlightElement::OnUpdate() { TutorialHighlightUtils::SetHighlightLayer(Owner()); }
void TutorialHighlightElement::ApplyTo(DrawScope& scope) {
    scope.UseOwnLayer(tutorialHighlightsLayer);
}
