// Checks that features that open at a level are in all lists of the configuration that need them,
// and that there's room for their buttons. Otherwise they would never begin, or have no button.
#pragma once
#include "foundation/files/file_system.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"
#include "liveops/entrypoints/FeatureSideButtonsPriority.h"
#include "liveops/placements/PlacementsConfig.h"
#include "liveops/progression/ProgressionFeaturesConfig.h"

class FeaturesCheck {
public:
    static std::vector<std::string> Faults(const std::string& content) {
        const auto sections = JsonSerializer::Decode<Sections>(
            FileSystem::ReadAllText(content + "/Configuration/configuration.json").value_or(""));
        if (!sections) return {"The configuration can't be read"};
        std::vector<std::string> faults;
        for (const auto& feature : sections->features.Features) {
            if (!sections->HasPopUp(feature.Id))
                faults.push_back(Format("\"Placements\" has no line for {0}", feature.Id));
            if (!sections->buttons.FindContainerOf(feature.Id))
                faults.push_back(Format("No column of buttons has a place for {0}", feature.Id));
        }
        for (const FeatureSideButtonContainerConfig& column : sections->buttons.Containers)
            if (std::ranges::count_if(column.Priorities, NeedsItsPlace) > column.MaxVisible)
                faults.push_back(
                    Format("The column {0} has more buttons than it can show: raise its \"Max\"",
                           column.Id));
        return faults;
    }

private:
    // Features that pay or hold something can't be used without their button. Offers also appear by
    // themselves, and the sample is for developers.
    static bool NeedsItsPlace(const std::string& id) {
        return !id.starts_with("SpecialOffers") && id != "ThemedSample";
    }

    struct Sections {
        ProgressionFeaturesConfig features;
        PlacementsConfig placements;
        FeatureSideButtonsPriorityConfig buttons;

        void Members(MemberList& m) {
            m("ProgressionFeaturesConfig", features);
            m("Placements", placements);
            m("FeatureSideButtonsPriority", buttons);
        }
        bool HasPopUp(const std::string& id) const {
            using Line = PlacementConfigData::PlacementRunnableData;
            const auto isIn = [&](const auto& lines) {
                return std::ranges::find(lines, id, &Line::id) != lines.end();
            };
            return placements.main && (isIn(placements.main->unskippableRunnables) ||
                                       isIn(placements.main->skippableRunnables));
        }
    };
};
