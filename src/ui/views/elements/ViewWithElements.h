// A view whose parts can be shown and hidden by their ids.
#pragma once
#include "ElementsAnimator.h"
#include "IViewElements.h"
#include "ui/views/stack/GenericView.h"

// Other code refers to the parts of the view only by id, through the two interfaces. An id that
// isn't known is no error: nothing happens, or the result is null or a routine that ends at once.
class ViewWithElements : public GenericView,
                         public IViewElementsAnimator,
                         public IViewElementsAttacher {
public:
    // Parts that are added to the view later need another search with a root of their own.
    // Searching the view's node again would meet the known parts and throw.
    void OnCreated() override { SearchForAnimatorsAndPivots(Owner()); }
    // Adds the parts that are active now. Throws if an id is already in use.
    void SearchForAnimatorsAndPivots(Node& root);

    void AnimateAllElementsIn() override;
    void AnimateAllElementsOut() override;
    void AnimateElementIn(std::string_view elementId) override;
    void AnimateElementOut(std::string_view elementId) override;
    void AnimateElementsIn(const std::vector<std::string_view>& elementIds) override;
    void AnimateElementsOut(const std::vector<std::string_view>& elementIds) override;
    void InstantIn(std::string_view elementId) override;
    void InstantOut(std::string_view elementId) override;
    // The returned routine can be waited for in any case. It ends at once if the element is
    // unknown or inactive.
    Routine RunAnimateElementIn(std::string elementId) override;
    Routine RunAnimateElementOut(std::string elementId) override;

    // Returns null for an unknown id, so callers must check the result.
    Node* FindPivot(std::string_view elementId) override;
    void AttachToElement(std::string_view elementId, Node& objectToAttach) override;
    void DestroyChildrenAt(std::string_view elementId) override;
    Node* DeattachAllFromElement(std::string_view elementId) override;

private:
    ElementsAnimator* FindActive(std::string_view elementId) const;  // or null

    // Ids are checked for duplicates only when a part is added. Nothing takes entries out again,
    // and lookups pass over references that are empty.
    std::vector<Ref<ElementsAnimator>> animators_;
    std::vector<Ref<ElementsPivot>> pivots_;
};

// The base class for controllers of views with elements. Passes everything on to the view.
template <class Interface> class ViewElementsController : public Interface {
public:
    // The this-> is needed because GetView comes from the template parameter, so the compiler can
    // look it up only when the template is used. Interface must declare all of these methods as
    // virtual, or override doesn't compile.
    void AnimateAllElementsIn() override { this->GetView().AnimateAllElementsIn(); }
    void AnimateAllElementsOut() override { this->GetView().AnimateAllElementsOut(); }
    void AnimateElementIn(std::string_view id) override { this->GetView().AnimateElementIn(id); }
    void AnimateElementOut(std::string_view id) override { this->GetView().AnimateElementOut(id); }
    void AnimateElementsIn(const std::vector<std::string_view>& ids) override {
        this->GetView().AnimateElementsIn(ids);
    }
    void AnimateElementsOut(const std::vector<std::string_view>& ids) override {
        this->GetView().AnimateElementsOut(ids);
    }
    void InstantIn(std::string_view id) override { this->GetView().InstantIn(id); }
    void InstantOut(std::string_view id) override { this->GetView().InstantOut(id); }
    Routine RunAnimateElementIn(std::string id) override {
        // The id is this method's own copy, so it can be moved on to the view.
        return this->GetView().RunAnimateElementIn(std::move(id));
    }
    Routine RunAnimateElementOut(std::string id) override {
        return this->GetView().RunAnimateElementOut(std::move(id));
    }

    Node* FindPivot(std::string_view id) override { return this->GetView().FindPivot(id); }
    void AttachToElement(std::string_view id, Node& objectToAttach) override {
        this->GetView().AttachToElement(id, objectToAttach);
    }
    void DestroyChildrenAt(std::string_view id) override { this->GetView().DestroyChildrenAt(id); }
    Node* DeattachAllFromElement(std::string_view id) override {
        return this->GetView().DeattachAllFromElement(id);
    }
};
