// Checks the ids, categories and tags of things to wear, fabrics and colours, which no compiler
// sees. A misspelt one would simply never be offered. Also checks the icons of tasks,
// boosters and the inventory.
#pragma once
#include "economy/items/InventoryItemsDefinitions.h"
#include "engine/draw/picture.h"
#include "engine/node/content_check.h"
#include "foundation/text/format.h"
#include "level/start/BoostersMetaData.h"
#include "story/customizables/accessories/Accessory.h"
#include "story/customizables/accessories/AccessoryVisualizer.h"
#include "story/customizables/fabrics/FabricTypeDatabase.h"
#include "story/customizables/fabrics/IFabricDatabase.h"
#include "story/customizables/fabrics/PreferredFabrics.h"
#include "story/customizables/people/HairColourVisualizer.h"
#include "story/customizables/people/Makeup.h"
#include "story/customizables/rooms/FabricPropVisualizer.h"
#include "story/episodes/model/TaskTreeData.h"
#include "story/tasks/view/TaskIconDatabase.h"

#include <set>

class ItemsCheck {
public:
    void VisitTemplate(const std::string& path, const Node& original) {
        for (const auto* const one : original.FindAllBelow<AccessoryVisualizer>(Search::All)) {
            known_.insert({place, one->category});
            for (const std::string& id : one->preferredVariationIds) Want(path, item, id);
        }
        for (const auto* const one : original.FindAllBelow<MakeupVisualizer>(Search::All))
            known_.insert({place, one->category});
        for (const auto* const one : original.FindAllBelow<HairColourVisualizer>(Search::All))
            Want(path, item, one->defaultHairColorId);
        for (const auto* const one : original.FindAllBelow<PreferredFabrics>(Search::All))
            for (const std::string& id : one->PreferredVariationIds()) Want(path, item, id);
        for (const auto* const one : original.FindAllBelow<FabricPropVisualizer>(Search::All)) {
            for (const std::string& id : one->tags) Want(path, tag, id);
            Want(path, fabricType, one->defaultFabricType);
        }
    }

    void VisitData(const std::string& path, const MemberType& type, const void* record) {
        if (const auto* const things = As<AccessoryDatabase>(type, record))
            for (const Accessory* const one : SeeItems(path, *things))
                Want(path, place, one->category);
        if (const auto* const makeups = As<MakeupDatabase>(type, record))
            for (const Makeup* const one : SeeItems(path, *makeups))
                Want(path, place, one->category);
        if (const auto* const fabrics = As<FabricDatabase>(type, record))
            for (const Fabric* const one : SeeItems(path, *fabrics))
                Want(path, fabricType, one->typeId);
        if (const auto* const colours = As<HairColourDatabase>(type, record))
            SeeItems(path, *colours);
        if (const auto* const types = As<FabricTypeDatabase>(type, record))
            for (const FabricType& one : types->fabricTypes) known_.insert({fabricType, one.id});
        if (const auto* const tags = As<TagsDatabase>(type, record))
            for (const Tag& one : tags->tags) known_.insert({tag, one.id});
        if (const auto* const icons = As<TaskIconDatabase>(type, record))
            for (const TaskIconInfo& one : icons->icons) known_.insert({taskIcon, one.id});
        if (const auto* const tree = As<TaskTreeData>(type, record))
            for (const StoryTaskData& one : tree->tasks) Want(path, taskIcon, one.iconId);
        if (const auto* const boosters = As<BoostersMetaData>(type, record))
            for (const BoosterMetaData& one : boosters->metaData)
                for (const std::string& icon : std::set{one.sprite, one.deactivedSprite})
                    SeePicture(path, icon);
        if (const auto* const items = As<InventoryItemsDefinitions>(type, record))
            for (const InventoryItemMetaData* const one : items->GetAllItemsMetaData())
                SeePicture(path, one->iconSpriteName);
    }

    // Call this after all content has been visited.
    std::vector<std::string> Faults() const {
        std::vector<std::string> faults = faults_;
        for (const auto& [path, name] : wanted_)
            if (!known_.contains(name))
                faults.push_back(
                    Format("{0}: there is no {1} \"{2}\"", path, name.first, name.second));
        return faults;
    }

private:
    using Name = std::pair<std::string_view, std::string>;  // what it is, and its id
    static constexpr std::string_view item = "item", tag = "tag", fabricType = "type of fabric",
                                      place = "place on people for", taskIcon = "icon for tasks";

    template <class T> static const T* As(const MemberType& type, const void* record) {
        return &type == &memberType<T> ? static_cast<const T*>(record) : nullptr;
    }
    template <class T>
    std::vector<const T*> SeeItems(const std::string& path,
                                   const CustomizationItemDatabase<T>& database) {
        for (const T* const one : database.Items()) {
            if (database.TryGetItem(one->id) != one)
                faults_.push_back(Format("{0}: there are two items \"{1}\"", path, one->id));
            known_.insert({item, one->id});
            for (const std::string& id : one->tags) Want(path, tag, id);
        }
        return database.Items();
    }
    void SeePicture(const std::string& path, const std::string& name) {
        if (!FindPicture(name))
            faults_.push_back(Format("{0}: there is no picture \"{1}\"", path, name));
    }
    void Want(const std::string& path, std::string_view what, const std::string& id) {
        if (!id.empty()) wanted_.insert({path, {what, id}});
    }

    std::set<Name> known_;
    std::vector<std::string> faults_;
    std::set<std::pair<std::string, Name>> wanted_;
};
