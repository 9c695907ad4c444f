// The usual button for choosing a variation, on the top node of its template.
#pragma once
#include "engine/node/component.h"
#include "story/customization/choosing/ICustomizableVariationButtonFactory.h"

class CustomizationSelectionWidget;
class Text;
class TextureWidget;

class CustomizableVariationButton final : public Component, public ICustomizableVariationButton {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // templates call "InvokeButtonClicked"
    void OnCreated() override;
    Node& Root() override { return Owner(); }

    Ref<TextureWidget> icon;  // not below iconRoot, because hidden icons aren't loaded
    Ref<Text> label;
    Ref<Node> noIconRoot, iconRoot;  // noIconRoot is visible until the icon has loaded
    Ref<Text> noIconNumber;          // in place of the icon
    Ref<CustomizationSelectionWidget> selection;
    Ref<Node> buyContent;
    Ref<Text> priceLabel;

private:
    void ShowIcon(bool isLoaded);
    Connection isLoadedChanged_;
};
