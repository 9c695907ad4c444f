// Checks the ids of boxes and of the lotteries that they draw from. If one were misspelt, players
// would get less, or nothing.
#pragma once
#include "diagnostics/GivenConfig.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_serializer.h"
#include "rewards/boxes/Lotteries.h"
#include "rewards/boxes/MysteryBoxVisuals.h"
#include "story/rendering/textures/ITextureLoader.h"

class BoxesCheck {
public:
    void VisitData(const std::string& path, const MemberType& type, const void* record) {
        Take(type, record, fabrics_);
        Take(type, record, accessories_);
        Take(type, record, makeups_);
        Take(type, record, hairColours_);
        if (path == MysteryBoxVisuals::iconsPath) Take(type, record, icons_);
    }

    // Call this after all content has been visited.
    std::vector<std::string> Faults(const std::string& content) {
        const std::string text =
            FileSystem::ReadAllText(content + "/Configuration/configuration.json").value_or("");
        auto sections = JsonSerializer::Decode<Sections>(text);
        if (!sections) return {"The configuration can't be read"};
        *config_.section = std::move(sections->boxes);
        SeeLotteries();
        for (const MysteryBox& box : config_->mysteryBoxes)
            if (!icons_.FindIcon(box.id)) faults_.push_back("Box without a picture: " + box.id);
        SeeMentions(text);
        return faults_;
    }

private:
    struct Sections {
        MysteryBoxesConfig boxes;
        void Members(MemberList& m) { m("MysteryBoxes", boxes); }
    };
    // Only needed to create the lotteries: nothing is drawn.
    struct Nobody final : ICustomizationItemsModel, ITextureDatabaseIdProvider {
        void SetVisible(const std::string&, bool) override {}
        bool GetVisible(const std::string&) const override { return false; }
        void SetAmount(const std::string&, int) override {}
        int GetAmount(const std::string&) const override { return 0; }
        void SetSeen(const OptionalId&, bool) override {}
        bool GetSeen(const OptionalId&) const override { return false; }
        bool IdExists(const OptionalId&) const override { return false; }
        void Clear() override {}
        const std::vector<std::string>* TryGetTextureIds(const std::string&) const override {
            return nullptr;
        }
        bool DoesTextureIdExist(const std::string&) const override { return false; }
    };

    template <class T> static void Take(const MemberType& type, const void* record, T& into) {
        if (&type == &memberType<T>) into = *static_cast<const T*>(record);
    }

    void SeeLotteries() {
        const Nobody nobody;
        const GameItemLotteryRegistry builtIn =
            GameItemLotteryRegistryFactory(nobody, fabrics_, accessories_, makeups_, hairColours_,
                                           nobody)
                .Create();
        const ConfigGameItemLotteryRegistry all(builtIn, config_);
        for (const CustomGameItemLottery& lottery : config_->lotteries)
            if (builtIn.TryGetLottery(lottery.Id()))
                faults_.push_back("Lottery with the id of a built-in one: " + lottery.Id());
        for (const MysteryBox& box : config_->mysteryBoxes)
            for (const std::string& id : box.IterateLotteryIds())
                if (!all.TryGetLottery(id))
                    faults_.push_back("Box " + box.id + ": there is no lottery " + id);
    }

    // Checks all boxes that are mentioned in the configuration.
    void SeeMentions(const std::string& text) {
        const std::string start = "\"MysteryBox.";
        for (std::size_t at = text.find(start); at != text.npos; at = text.find(start, at)) {
            at += start.size();
            const std::string id = text.substr(at, text.find('"', at) - at);
            if (!config_->TryGetMysteryBox(id)) faults_.push_back("There is no box " + id);
        }
        if (text.contains("\"Inventory.UnlimitedLives\""))
            faults_.push_back(
                "Unlimited lives in presents must be \"LivesManager.UnlimitedLives\"");
    }

    FabricDatabase fabrics_;
    AccessoryDatabase accessories_;
    MakeupDatabase makeups_;
    HairColourDatabase hairColours_;
    IconCollection icons_;
    GivenConfig<MysteryBoxesConfig> config_;
    std::vector<std::string> faults_;
};
