// Checks that everything players can choose fits together: places, furniture, people, answers,
// icons and the scenes that ask for a choice.
#pragma once
#include "engine/files/archive.h"
#include "engine/node/content_check.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"
#include "story/actions/CutsceneData.h"
#include "story/characters/model/CharacterCustomizationConfiguration.h"
#include "story/customizables/accessories/Accessory.h"
#include "story/customizables/accessories/AccessoryVisualizer.h"
#include "story/customizables/fabrics/FabricVisualizerController.h"
#include "story/customizables/people/Makeup.h"
#include "story/customizables/rooms/CustomizableMaterialVisualizer.h"
#include "story/customizables/rooms/FabricPropVisualizer.h"
#include "story/customization/scenes/ChooseCustomizationActionData.h"
#include "story/customization/scenes/CustomizationActions.h"
#include "story/episodes/model/Episode.h"
#include "story/props/PropBundleIdDatabase.h"
#include "story/props/PropVisualizer.h"
#include "story/rendering/textures/TextureDatabase.h"
#include "story/reveals/byhand/InteractiveChangeCustomizationAction.h"
#include "story/reveals/byhand/InteractiveCustomizationTransitionAnimator.h"

#include <algorithm>
#include <map>
#include <set>

class ChoicesCheck {
public:
    // manifest is the archive that lists all others.
    explicit ChoicesCheck(const std::string& manifest) : manifest_(*Archive::Open(manifest)) {}

    void VisitTemplate(const std::string& path, const Node& original) {
        for (const auto* const one : original.FindAllBelow<PropVisualizer>(Search::All))
            SeeProp(path, *one->Prop());
        for (const auto* const one :
             original.FindAllBelow<CustomizableMaterialVisualizer>(Search::All))
            SeePaint(path, *one);
        for (const auto* const one : original.FindAllBelow<FabricPropVisualizer>(Search::All)) {
            const std::string& id = one->CustomizableId();
            if (!kinds_["cloth"].try_emplace(id).second)
                faults_.insert(
                    Format("{0}: another thing already has the fabric \"{1}\"", path, id));
            NeedIcon(path, id);
            for (const auto& always : one->preferredFabricVariations) {
                NeedIcon(path, always.fabricId);
                kinds_["cloth"][id].insert(always.fabricId);
            }
        }
        if (const auto* const sheet = original.Find<CharacterCustomizationConfiguration>()) {
            SeePerson(path, *sheet);
            for (const auto* const one : original.FindAllBelow<FabricVisualizer>(Search::All)) {
                for (const auto& icon : one->GetIconIds(*sheet)) NeedIcon(path, icon.id);
                kinds_["cloth"]
                      [sheet->characterGuid + one->category + FabricVisualizerController::suffix];
            }
            for (const auto* const one : original.FindAllBelow<AccessoryVisualizer>(Search::All))
                itemsFor_[sheet->characterGuid + one->category] = one->category;
            for (const auto* const one : original.FindAllBelow<MakeupVisualizer>(Search::All))
                itemsFor_[sheet->characterGuid + one->category] = one->category;
        }
        SeeAccessories(path, original.FindAllBelow<AccessoryVisualizer>(Search::All));
    }
    void VisitData(const std::string& path, const MemberType& type, const void* record) {
        if (&type == &memberType<Episode>) {
            if (const auto& answers = static_cast<const Episode*>(record)->storyChoices)
                for (const StoryChoice& choice : answers->choices)
                    for (const StoryChoiceVariation& answer : choice.variations)
                        Add(path, "answers", choice.id, answer.id);
        } else if (&type == &memberType<CutsceneData>) {
            for (const ActionData* const action :
                 static_cast<const CutsceneData*>(record)->Actions())
                SeeAction(path, *action);
        } else if (&type == &memberType<AccessoryDatabase>) {
            SeeItems(*static_cast<const AccessoryDatabase*>(record));
        } else if (&type == &memberType<MakeupDatabase>) {
            SeeItems(*static_cast<const MakeupDatabase*>(record));
        }
    }

    // Call this after all content has been visited.
    std::set<std::string> Faults() {
        for (const auto& [id, category] : itemsFor_)
            kinds_["people"][id].insert(items_[category].begin(), items_[category].end());
        for (const auto& [kind, choices] : kinds_) {
            std::set<std::string> ids;
            for (const auto& [id, variations] : choices) {
                ids.insert(id);
                FindBeginnings(variations);
            }
            if (kind != "people") FindBeginnings(ids);  // hair and its colour belong together
        }
        for (const auto& [path, id, variation] : wanted_) FindChoice(path, id, variation);
        return std::move(faults_);
    }

private:
    using Ids = std::set<std::string>;

    template <class T> T Read(const std::string& path) const {
        return *JsonSerializer::Decode<T>(*manifest_->Find(path + std::string(".json")));
    }
    void Add(const std::string& path, const char* kind, const std::string& id,
             const std::string& variation) {
        if (!kinds_[kind][id].insert(variation).second)
            faults_.insert(Format("{0}: \"{1}\" has \"{2}\" twice", path, id, variation));
    }
    void NeedIcon(const std::string& path, const std::string& icon) {
        if (!icons_.TryGetDatabaseAndTextureGuids(icon))
            faults_.insert(Format("{0}: there is no icon \"{1}\"", path, icon));
    }

    void SeeProp(const std::string& path, const Prop& prop) {
        for (const PropVariation& variation : prop.VariationList()) {
            Add(path, "props", prop.Id(), variation.Id());
            if (variation.IsUserSelectable()) NeedIcon(path, prop.GetIconId(variation.Id()));
            if (furniture_.TryGetEpisodeID(variation.templateReference.guid).empty())
                faults_.insert(Format("{0}: there is no furniture \"{1}\"", path,
                                      variation.templateReference.guid));
        }
        const SharedVariation usual = prop.DefaultVariation();
        if (!usual || usual->IsUserSelectable())
            faults_.insert(
                Format("{0}: \"{1}\" needs a default variation that players can't choose", path,
                       prop.Id()));
    }

    void SeePaint(const std::string& path, const CustomizableMaterialVisualizer& walls) {
        const std::string& id = walls.CustomizableId();
        Ids paints;
        if (const auto* const textures = icons_.TryGetTextureIds(walls.TextureDatabaseId()))
            paints.insert(textures->begin(), textures->end());
        for (const auto& custom : walls.CustomTextures()) paints.insert(custom.id);
        if (paints.empty()) faults_.insert(Format("{0}: \"{1}\" has no paint", path, id));
        NeedIcon(path, id);
        for (const std::string& paint : paints) {
            Add(path, "paint", id, paint);
            NeedIcon(path, id + paint);
        }
    }

    void SeePerson(const std::string& path, const CharacterCustomizationConfiguration& sheet) {
        std::map<std::string, int> defaults;
        for (const CharacterCustomization& look : sheet.customizations) {
            const std::string id = sheet.characterGuid + look.category;
            Add(path, "people", id, look.id);
            if (look.isUserSelectable) NeedIcon(path, id + look.id);
            if (look.isDefault && ++defaults[id] == 2)
                faults_.insert(Format("{0}: \"{1}\" has two default looks", path, id));
        }
    }

    // Only people whom the player can dress have pictures of their accessories, but then they need
    // one for each.
    void SeeAccessories(const std::string& path, const std::vector<AccessoryVisualizer*>& places) {
        const auto hasPicture = [this](const AccessoryVisualizer* one) {
            return icons_.TryGetDatabaseAndTextureGuids(one->CustomizableId()).has_value();
        };
        if (std::ranges::any_of(places, hasPicture))
            for (const AccessoryVisualizer* const one : places)
                NeedIcon(path, one->CustomizableId());
    }

    template <class Database> void SeeItems(const Database& database) {
        for (const auto* const item : database.Items()) items_[item->category].insert(item->id);
    }

    void SeeAction(const std::string& path, const ActionData& action) {
        for (const auto& condition : action.Conditions)
            if (const auto* const one =
                    dynamic_cast<const CustomizableConditionData*>(condition.get()))
                wanted_.push_back({path, one->CustomizableId, one->VariationId.value_or("")});
        if (const auto* const looks = dynamic_cast<const ICustomizationAction*>(&action)) {
            const OptionalId* const change = looks->GetNewVariation();
            for (const std::string& id : looks->CustomizableIds())
                wanted_.push_back({path, id, change ? change->value_or("") : ""});
        }
        if (const auto* const byHand =
                dynamic_cast<const InteractiveChangeCustomizationActionData*>(&action)) {
            const std::string effect = byHand->InteractionType.value_or("");
            if (!InteractiveCustomizationTransitionAnimator::IsInteractiveCustomizationTransition(
                    effect))
                faults_.insert(
                    Format("{0}: there is no effect \"{1}\" for changes by hand", path, effect));
        }
    }

    void FindBeginnings(const Ids& ids) {
        for (auto one = ids.begin(); one != ids.end(); ++one)
            if (const auto next = std::next(one); next != ids.end() && next->starts_with(*one))
                faults_.insert(Format("The id \"{0}\" begins with \"{1}\"", *next, *one));
    }
    void FindChoice(const std::string& path, const std::string& id, const std::string& variation) {
        for (const auto& [kind, choices] : kinds_)
            if (const auto found = choices.find(id); found != choices.end()) {
                if (!variation.empty() && !found->second.contains(variation))
                    faults_.insert(Format("{0}: \"{1}\" has no \"{2}\"", path, id, variation));
                return;
            }
        faults_.insert(Format("{0}: there is no \"{1}\" to choose", path, id));
    }

    struct Wanted {
        std::string path, id, variation;
    };
    const std::shared_ptr<const Archive> manifest_;
    const AssetBundleTextureDatabase icons_ =
        Read<AssetBundleTextureDatabase>(AssetBundleTextureDatabase::path);
    const PropBundleIdDatabase furniture_ = Read<PropBundleIdDatabase>(PropBundleIdDatabase::path);
    std::map<std::string, std::map<std::string, Ids>> kinds_;
    std::map<std::string, Ids> items_;             // to wear, by their category
    std::map<std::string, std::string> itemsFor_;  // "WrennaLips": "Lips"
    std::vector<Wanted> wanted_;
    std::set<std::string> faults_;
};
