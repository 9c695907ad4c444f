// The usual button with which a variation is chosen, on the top node of its template.
#pragma once
#include "engine/node/component.h"
#include "story/customization/choosing/ICustomizableVariationButtonFactory.h"

class CustomizationSelectionWidget;
class Text;
class TextureWidget;

class CustomizableVariationButton final : public Component, public ICustomizableVariationButton {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // "InvokeButtonClicked"
    void OnCreated() override;
    Node& Root() override { return Owner(); }

    Ref<TextureWidget> icon;  // not below iconRoot: who is hidden loads nothing
    Ref<Text> label;
    Ref<Node> noIconRoot, iconRoot;  // seen while there is no icon, and when it has come
    Ref<Text> noIconNumber;          // in place of the icon
    Ref<CustomizationSelectionWidget> selection;
    Ref<Node> buyContent;
    Ref<Text> priceLabel;

private:
    void ShowIcon(bool isLoaded);
    Connection isLoadedChanged_;
};
