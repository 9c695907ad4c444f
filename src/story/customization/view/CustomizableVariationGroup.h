// One row of a choice, with a button for each variation, in groups with headings.
#pragma once
#include "engine/motion/scene_object_animations.h"
#include "story/customization/choosing/ICustomizableVariationButtonFactory.h"
#include "story/customization/choosing/IVariationSorter.h"

class EventTriggerAnimator;
class Grid;
class ScrollView;

class CustomizableVariationGroup final : public Component {
public:
    struct VariationGroup {
        std::string name;           // as in the sorter: "Shop"
        Ref<Node> root;             // hidden while the group is empty
        Ref<Grid> gridLayoutGroup;  // holds the buttons
        Ref<Node> header;           // only visible if there are several groups
        void Members(MemberList& m);
    };
    struct Button {
        SharedVariation variation;
        Ref<Node> root;
        ICustomizableVariationButton* button;  // on the root
        const VariationGroup* group;
        Connection clicked;
    };

    void Members(MemberList& m) override;

    Event<const SharedCustomizable&, const SharedVariation&> VariationChanged;  // on a touch

    // Leaves out groups that aren't in groups_.
    void Initialize(const SharedCustomizable& customizable,
                    const SortedVariationCollection& variations,
                    ICustomizableVariationButtonFactory& factory);
    void Clear();
    void FocusVariation(const std::string& variationId) const;
    void TriggerAnimation() const;
    const std::vector<Button>& Buttons() const { return buttons_; }

private:
    void AddButtons(const VariationGroup& group, const SharedCustomizable& customizable,
                    const std::vector<SharedVariation>& variations,
                    ICustomizableVariationButtonFactory& factory);
    void ShowGroups() const;
    int GetNumColumns(const VariationGroup& group) const;

    std::vector<VariationGroup> groups_;
    int maxColumnCount_ = 1, maxItemsPerColumn_ = 4;
    bool isRow_ = false;                      // all buttons side by side
    Ref<EventTriggerAnimator> eventTrigger_;  // may be null, like animator_
    Ref<SceneObjectAnimator> animator_;
    Ref<ScrollView> scrollRect_;
    std::vector<Button> buttons_;
};
