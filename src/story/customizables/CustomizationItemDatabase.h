// All items of one kind, such as all fabrics. Each kind has a list of its own in content/.
#pragma once
#include "story/customization/CustomizationItem.h"
#include "story/customization/items/ICustomizationItemCollection.h"

#include <ranges>

// ---------------------------------------------------------------- tags
struct Tag {
    std::string id, name;
    void Members(MemberList& m) {
        m("id", id);
        m("name", name);
    }
};

struct ITagsDatabase {
    virtual ~ITagsDatabase() = default;
    virtual const std::vector<Tag>& Tags() const = 0;
};

struct TagsDatabase final : ITagsDatabase {
    static constexpr const char* path = "CustomizationItems/TagsDatabase";

    std::vector<Tag> tags;
    // Gives out the list itself and not a copy, so callers see later changes to it.
    const std::vector<Tag>& Tags() const override { return tags; }
    void Members(MemberList& m) { m("tags", tags); }
};

// Whether the tags include all required ones.
struct ITagMatcher {
    virtual ~ITagMatcher() = default;
    // The order of the tags doesn't matter. With no required tags, everything matches.
    virtual bool Match(const std::vector<std::string>& tags,
                       const std::vector<std::string>& requiredTags) const = 0;
};

struct TagMatcher final : ITagMatcher {
    bool Match(const std::vector<std::string>& tags,
               const std::vector<std::string>& requiredTags) const override;
};

// ---------------------------------------------------------------- items of one kind
template <class T> struct ICustomizationItemDatabase {
    // Derived classes supply the list, and both lookups go through Items. A database that filters
    // its list therefore finds only items that pass the filter.
    virtual ~ICustomizationItemDatabase() = default;
    virtual std::vector<const T*> Items() const = 0;  // valid until SetItems is called
    virtual void SetItems(std::vector<T> items) = 0;

    // If items share an id, the last one wins.
    const T* TryGetItem(const std::string& id) const {
        return Last([&](const T* item) { return item->id == id; });
    }
    // Compares with the result of ID(), not with the text in id.
    const T* TryGetItem(const GameItemId& id) const {
        return Last([&](const T* item) { return item->ID() == id; });
    }

private:
    // Searches from the end: with the ids a, b, a, looking for a gives the third item. The vector
    // of pointers is gone afterwards, but the result points to the item itself, which the database
    // still holds.
    template <class Fits> const T* Last(Fits fits) const {
        const std::vector<const T*> all = Items();
        for (const T* const item : std::views::reverse(all))
            if (fits(item)) return item;
        return nullptr;
    }
};

// Owns its items and gives out pointers to them, so it has to outlive their users.
template <class T> class CustomizationItemDatabase : public ICustomizationItemDatabase<T> {
public:
    std::vector<const T*> Items() const override {
        std::vector<const T*> all;
        // Has to be a reference, since the address of a copy would be worthless after the loop.
        for (const T& item : items_) all.push_back(&item);
        return all;
    }
    // The former items are gone after this, and so is whatever earlier pointers from Items or
    // TryGetItem pointed to.
    void SetItems(std::vector<T> items) override { items_ = std::move(items); }
    void Members(MemberList& m) { m("items", items_); }

private:
    std::vector<T> items_;
};

// Only the items with certain tags.
template <class T> class TaggedCustomizationItemDatabase final
    : public ICustomizationItemDatabase<T> {
public:
    TaggedCustomizationItemDatabase(ICustomizationItemDatabase<T>& baseDatabase,
                                    std::vector<std::string> requiredTags)
        : baseDatabase_(baseDatabase), requiredTags_(std::move(requiredTags)) {}

    // Filters anew at each call, so changes to the base show up at once. Only the copied list of
    // pointers gets shorter; the base keeps its items. If red and wool are required, an item with
    // red, wool and long stays, and one with only red goes.
    std::vector<const T*> Items() const override {
        std::vector<const T*> all = baseDatabase_.Items();
        std::erase_if(
            all, [this](const T* item) { return !tagMatcher_.Match(item->tags, requiredTags_); });
        return all;
    }
    // Replaces the whole list of the base, including items that lack the required tags.
    void SetItems(std::vector<T> items) override { baseDatabase_.SetItems(std::move(items)); }

private:
    // Not owned, so the base has to live longer than this view of it.
    ICustomizationItemDatabase<T>& baseDatabase_;
    const std::vector<std::string> requiredTags_;
    const TagMatcher tagMatcher_;
};

// Offers the items of one database as plain CustomizationItems, for callers that don't know the
// kind. T has to derive from CustomizationItem.
template <class T> class DatabaseCustomizationItemProvider final
    : public ICustomizationItemProvider {
public:
    DatabaseCustomizationItemProvider(
        const ICustomizationItemDatabase<T>& customizationItemDatabase, std::string domain)
        : customizationItemDatabase_(customizationItemDatabase), domain_(std::move(domain)) {}

    const std::string& Domain() const override { return domain_; }
    // If items share an id, the first one wins.
    const CustomizationItem* GetCustomizationItem(const std::string& id) const override {
        for (const T* const item : customizationItemDatabase_.Items())
            if (item->id == id) return item;
        return nullptr;
    }
    std::vector<const CustomizationItem*> GetAllCustomizationItems() const override {
        const auto all = customizationItemDatabase_.Items();
        // Builds a new vector because a vector of T pointers doesn't convert to one of base
        // pointers, though each pointer does.
        return {all.begin(), all.end()};
    }

private:
    // Read at each call and never copied, so the provider follows SetItems but must not outlive
    // the database.
    const ICustomizationItemDatabase<T>& customizationItemDatabase_;
    const std::string domain_;
};

// For components that show items of one kind on a person. Reveals turn them off and on.
struct ICustomizationItemVisualizer {
    virtual ~ICustomizationItemVisualizer() = default;
    virtual bool Enabled() const = 0;
    virtual void SetEnabled(bool enabled) = 0;
};
