// Shows the items that a blocker still holds, each in its colour.
#pragma once
#include "VisualInvalidInputs.h"
#include "board/model/MatchColors.h"
#include "board/view/board/VisualPiece.h"
#include "engine/motion/figure.h"
#include "engine/node/template_path.h"

struct ColoredItemsState;

class VisualColoredItems : public VisualComponent, public ICustomInvalidTapVisuals {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;
    void OnUpdate() override;
    void VisualizeInvalidTap() override;
    // Needs state_, so it must not be called on a piece without a ColoredItemsState.
    void UpdateItems();  // hides the items that are gone

private:
    struct SkinPerColor {
        MatchColors color = MatchColors::None;
        std::string skin;
        void Members(MemberList& m);
    };
    // A slot for an item. Once it is empty, it stays so.
    struct SkeldaPerItem {
        Ref<Figure> itemSkelda;
        // Optional: without it, the item disappears with no effect.
        Ref<Node> effectPivot;
        std::string idleAnimation, hitAnimation;

        bool isShown = false;
        // Kept after the skin is set, because UpdateItems matches slots with the remaining items
        // by it.
        MatchColors color = MatchColors::None;
        void Members(MemberList& m);
    };

    // Points into skins_, so it is valid until that vector changes. Null if the colour has no
    // entry; with duplicates, the first one counts.
    const std::string* FindSkin(MatchColors color) const;
    void WarnOfColourWithoutSkin() const;
    void Fill(SkeldaPerItem& slot, MatchColors color) const;
    void HideItem(SkeldaPerItem& slot);
    void Hit();
    Routine Shake();
    Routine ReturnToIdle();

    const ColoredItemsState* state_ = nullptr;
    TemplatePath hitEffect_, destroyEffect_;
    Ref<Figure> containerSkelda_;
    std::vector<SkinPerColor> skins_;
    std::vector<SkeldaPerItem> items_;
    // The first is the shortest time between the starts of two shakes. The second may be longer,
    // as it runs in its own fiber.
    float minShakeDuration_ = 0, idleAfterShakeTime_ = 0;  // seconds
    std::string hitContainerAnimationName_, idleContainerAnimationName_;
    std::vector<Connection> connections_;
    Fiber shakeFiber_{FiberBucket::Manual}, idleFiber_{FiberBucket::Manual};
};
