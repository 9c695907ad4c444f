// Widgets that show an amount of an item, found by its id, and animations between them.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/node/node.h"
#include "foundation/fibers/routine.h"

#include <map>
#include <typeinfo>

// A counter that animations can take over: they can stop its automatic updates, set the amounts
// themselves and let it resume.
struct IVisualItemWidget {
    virtual ~IVisualItemWidget() = default;
    virtual std::string Id() const = 0;
    virtual Node& ImpactPivot() = 0;
    virtual void SetVisualAmount(int visualAmount) = 0;
    virtual void Impact(int visualAmount) = 0;
    virtual void StopAutomaticUpdates() = 0;
    virtual void BeginAutomaticUpdates() = 0;
};

struct IVisualItemWidgetRegister {
    virtual ~IVisualItemWidgetRegister() = default;
    virtual void Register(IVisualItemWidget& widget) = 0;
    virtual void Unregister(IVisualItemWidget& widget) = 0;
};

struct IVisualItemWidgetLocator {
    virtual ~IVisualItemWidgetLocator() = default;
    // The widget that was registered last, or null.
    virtual IVisualItemWidget* TryFindActiveWidgetWithId(std::string_view id) const = 0;
};

// Keeps a list per id in order of registration, and the last entry counts as active. If A and then
// B register for the same id, B is found. Once B has left, A is found again.
class VisualItemsWidgets : public IVisualItemWidgetRegister, public IVisualItemWidgetLocator {
public:
    // Stores a plain pointer, so a widget has to unregister before it is destroyed. Registering
    // twice adds two entries, and Unregister removes one of them.
    void Register(IVisualItemWidget& widget) override { widgets_[widget.Id()].push_back(&widget); }
    void Unregister(IVisualItemWidget& widget) override;
    IVisualItemWidget* TryFindActiveWidgetWithId(std::string_view id) const override;

private:
    // std::less<> allows a search by string_view without building a string.
    std::map<std::string, std::vector<IVisualItemWidget*>, std::less<>> widgets_;
};

// Components that show an item are given the register when they are created.
struct IInjectVisualItemWidgetRegister {
    virtual ~IInjectVisualItemWidgetRegister() = default;
    virtual void Inject(IVisualItemWidgetRegister& widgetRegister) = 0;
};

// Just hands over the register. Adding and removing widgets is up to the component, since nothing
// is undone here when it goes away.
class VisualItemWidgetLifecycleHandler
    : public ComponentLifecycleHandler<IInjectVisualItemWidgetRegister> {
public:
    explicit VisualItemWidgetLifecycleHandler(IVisualItemWidgetRegister& widgetRegister)
        : ComponentLifecycleHandler(InitializationTiming::Creation), register_(widgetRegister) {}

private:
    void InitializeComponent(IInjectVisualItemWidgetRegister& component) override {
        component.Inject(register_);
    }

    IVisualItemWidgetRegister& register_;
};

// ---------------------------------------------------------------- animations
enum class AssetType { Image, Model };

// Has no method to play it, because the kinds below need different positions. The virtual
// destructor makes the dynamic_cast in CreateFromIdAndType possible.
struct IAnimateVisualItem {
    virtual ~IAnimateVisualItem() = default;
};
// Is given no start position, unlike the two kinds below.
struct IAnimateVisualItemFromWidget : IAnimateVisualItem {
    virtual Routine Animate(Vector3 worldPosTo, int amountChange, AssetType preferred) = 0;
};
struct IAnimateVisualItemTowardsPosition : IAnimateVisualItem {
    virtual Routine Animate(Vector3 worldPosFrom, Vector3 worldPosTo, int amountChange,
                            AssetType preferred) = 0;
};
// Is given no end position, so the implementation has to find the widget itself.
struct IAnimateVisualItemTowardsWidget : IAnimateVisualItem {
    virtual Routine Animate(Vector3 worldPosFrom, int amountChange, AssetType preferred) = 0;
};

// Creates the animations of some items.
struct IVisualItemTypeAnimationFactory {
    virtual ~IVisualItemTypeAnimationFactory() = default;
    virtual bool SupportsType(const std::type_info& type) const = 0;
    virtual bool SupportsId(std::string_view id) const = 0;
    // Create calls this after both checks have passed. It gets the id but not the type.
    virtual std::unique_ptr<IAnimateVisualItem> CreateFromId(std::string_view id) = 0;
};

class VisualItemsAnimationFactory {
public:
    // The order of registration decides which factory wins if several support the same item.
    // Factories aren't owned and have to outlive this object.
    void RegisterFactory(IVisualItemTypeAnimationFactory& factory) {
        factories_.push_back(&factory);
    }

    // Uses the first factory that supports both. Null if there is none or its animation isn't a T.
    template <class T>
    std::unique_ptr<T> CreateFromIdAndType(std::string_view id, const std::type_info& type) const {
        auto animation = Create(id, type);
        T* const wanted = dynamic_cast<T*>(animation.get());
        // Ownership moves to the returned pointer. If the cast failed, animation keeps its object
        // and deletes it on return.
        if (wanted) animation.release();
        return std::unique_ptr<T>(wanted);
    }

private:
    std::unique_ptr<IAnimateVisualItem> Create(std::string_view id,
                                               const std::type_info& type) const;

    std::vector<IVisualItemTypeAnimationFactory*> factories_;
};
