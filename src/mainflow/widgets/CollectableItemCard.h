// A card of the stash. Its front shows one collectable item.
#pragma once
#include "engine/canvas/image.h"
#include "engine/motion/figure.h"
#include "rewards/stash/PresentableCollectableItem.h"

class RarityIcon;
class TextureWidget;

// One picture for several categories. The texture isn't owned.
struct CategoryTexture {
    std::vector<std::string> categories;
    const Picture* texture = nullptr;

    void Members(MemberList& m);
};

class CollectableItemCard : public Component {
public:
    void Members(MemberList& m) override;

    void OnEndOfFrame() override;

    void Initialize(const PresentableCollectableItem& presentableCollectableItem);

    // At speed 0 the clip stands still. The front is the last moment of the turn and the back is
    // the first, so AnimateTurn goes from back to front.
    void ShowFront() { PlayAnimation(turn, 0, From::End); }
    void ShowBack() { PlayAnimation(turn, 0, From::Start); }
    void AnimateTurn() { PlayAnimation(turn, 1, From::Start); }
    void AnimateSelected() { PlayAnimation(unselectedSelected, 1, From::Start); }
    // The same clip as for selecting, played backwards: it starts at its full length and runs at
    // speed -1.
    void AnimateUnselected() { PlayAnimation(unselectedSelected, -1, From::End); }

private:
    static constexpr auto turn = "Turn", unselectedSelected = "Unselected_selected";
    // Lets callers ask for the end of a clip without knowing its length, which PlayAnimation looks
    // up.
    enum class From { Start, End };
    void PlayAnimation(std::string_view animationName, float timeScale, From from);
    // Null if no entry lists the category.
    const Picture* GetCategorySprite(std::string_view category) const;

    Ref<Figure> skeletonAnimation_;
    Ref<Node> front_;  // scaled like the figure's part "front"; may be null
    Ref<RarityIcon> rarityIcon_;
    Ref<TextureWidget> textureWidget_;
    Ref<Image> categoryImage_;
    std::vector<CategoryTexture> categorySprites_;  // the first entry with the category wins
};
