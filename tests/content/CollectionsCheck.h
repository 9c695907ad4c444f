// Checks that each collection contains all things with its tag, and has a reward. Otherwise nobody
// would notice that a thing is missing.
#pragma once
#include "engine/node/content_check.h"
#include "foundation/collections/contains.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"
#include "liveops/collections/CollectableItemsConfig.h"
#include "liveops/collections/CollectableItemsDefinitionDatabase.h"
#include "rewards/stash/StashVisualsDatabase.h"
#include "story/customizables/accessories/Accessory.h"
#include "story/customizables/fabrics/IFabricDatabase.h"
#include "story/customizables/people/HairColour.h"
#include "story/customizables/people/Makeup.h"

#include <set>

class CollectionsCheck {
public:
    void VisitData(const std::string&, const MemberType& type, const void* record) {
        SeeItems<Accessory>(type, record);
        SeeItems<Fabric>(type, record);
        SeeItems<HairColour>(type, record);
        SeeItems<Makeup>(type, record);
        if (&type == &memberType<CollectableItemsDefinitionDatabase>)
            database_ = *static_cast<const CollectableItemsDefinitionDatabase*>(record);
        if (&type == &memberType<StashVisualsDatabase>)
            visuals_ = *static_cast<const StashVisualsDatabase*>(record);
    }

    // Call this after all content has been visited.
    std::vector<std::string> Faults(const std::string& content) const {
        std::vector<std::string> faults;
        std::set<std::string> rewarded;
        for (const auto& one : Configured(content).CollectionConfig) {
            if (!database_.GetCollectionDefinition(one.Identifier))
                faults.push_back(Format("There is no collection \"{0}\"", one.Identifier));
            if (!one.Rewards.items.empty()) rewarded.insert(one.Identifier);
        }
        for (const CollectionDefinition& one : database_.collections) {
            if (!rewarded.contains(one.id))
                faults.push_back(Format("The collection {0} has no reward", one.id));
            const StashCollectionData* const visuals = visuals_.Find(one.id);
            if (!visuals || !visuals->background)
                faults.push_back(Format("The collection {0} has no picture", one.id));
            std::set<Name> listed;
            for (const ItemDefinition& item : one.items) {
                listed.insert({one.id, ToText(item.gameItemId)});
                if (visuals && !Contains(visuals->items, item.gameItemId,
                                         &StashCollectionItemData::gameItemId))
                    faults.push_back(Format("{0} has no card", ToText(item.gameItemId)));
            }
            for (const Name& name : listed)
                if (!tagged_.contains(name))
                    faults.push_back(
                        Format("{1} in {0} doesn't have its tag", one.id, name.second));
            for (const Name& name : tagged_)
                if (name.first == one.id && !listed.contains(name))
                    faults.push_back(Format("The collection {0} lacks {1}", one.id, name.second));
        }
        return faults;
    }

private:
    using Name = std::pair<std::string, std::string>;  // a tag, and a thing that has it

    template <class T> void SeeItems(const MemberType& type, const void* record) {
        if (&type != &memberType<CustomizationItemDatabase<T>>) return;
        for (const T* const one : static_cast<const CustomizationItemDatabase<T>*>(record)->Items())
            for (const std::string& tag : one->tags) tagged_.insert({tag, ToText(one->ID())});
    }

    static CollectableItemsConfig Configured(const std::string& content) {
        const auto text = FileSystem::ReadAllText(content + "/Configuration/configuration.json");
        const auto document = JsonSerializer::Decode<Json>(text.value_or(""));
        const Json* const section = document ? document->Find("CollectableItems") : nullptr;
        return section ? JsonSerializer::HashtableToObject<CollectableItemsConfig>(*section).value()
                       : CollectableItemsConfig();
    }

    CollectableItemsDefinitionDatabase database_;
    StashVisualsDatabase visuals_;
    std::set<Name> tagged_;
};
