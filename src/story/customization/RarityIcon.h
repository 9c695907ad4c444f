// Shows how rare something is.
#pragma once
#include "CustomizationItem.h"
#include "engine/canvas/image.h"

struct RaritySprite {
    Rarity rarity = Rarity::Basic;
    const Picture* sprite = nullptr;

    void Members(MemberList& m);
};

class RarityIcon : public Component {
public:
    void Members(MemberList& m) override;
    void UpdateUI(Rarity rarity);  // hides the icon if there's no picture for it

private:
    std::vector<RaritySprite> sprites_;
    Ref<Image> image_;
};
