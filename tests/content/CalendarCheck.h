// Checks the metadata of runs in the calendar. Unknown members would have no effect, and a theme
// that doesn't exist would be replaced by the default one.
#pragma once
#include "engine/node/templates.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"
#include "liveops/endlessoffer/EndlessOfferRecords.h"
#include "liveops/features/IFeatureTypeHandler.h"
#include "liveops/features/sample/SampleFeature.h"
#include "liveops/offers/SpecialOfferRecords.h"
#include "liveops/outreach/surveys/ExternalSurveys.h"
#include "liveops/progression/sample/ThemedSample.h"
#include "liveops/seasonpass/SeasonPassState.h"
#include "liveops/specialepisodes/SpecialEpisodesFeature.h"
#include "minigames/codes/MasterMindData.h"
#include "minigames/hiddenitems/FindHiddenItemsData.h"
#include "social/challenges/elimination/BattleRoyaleData.h"
#include "social/challenges/rush/LevelRushData.h"
#include "social/teamevents/TeamCollectionState.h"
#include "social/tournaments/attempts/AttemptsTournamentData.h"
#include "social/tournaments/magic/MagicTournamentData.h"

#include <map>

class CalendarCheck {
public:
    static std::vector<std::string> Faults(const std::string& content) {
        const std::string calendar = content + "/Service/Calendar/";
        std::vector<std::string> faults;
        for (const std::string& path :
             FileSystem::EnumerateFiles(calendar, "*.json", FileSystem::PathMode::FullPath,
                                        FileSystem::SearchOption::AllDirectories)) {
            const std::string file = path.substr(calendar.size());
            std::vector<std::string> problems;
            SeeFile(file, *FileSystem::ReadAllText(path), content + "/Themes/", problems);
            for (const std::string& problem : problems)
                faults.push_back(Format("Service/Calendar/{0}: {1}", file, problem));
        }
        return faults;
    }

private:
    static void SeeFile(const std::string& file, const std::string& text, const std::string& themes,
                        std::vector<std::string>& problems) {
        const auto record = Records().find(file.substr(0, file.find_first_of("/.")));
        if (record == Records().end())
            return problems.push_back("its record must be added to tests/content/CalendarCheck.h");
        const JsonText document = *JsonText::Parse(text, JsonText::Content);
        document.Top().Find("runs").Each([&](const std::string&, JsonText::Entry run) {
            run.Read(record->second.members, record->second.make().get(), problems);
            SeeThemes(run, themes, problems);
        });
    }

    static void SeeThemes(JsonText::Entry entry, const std::string& themes,
                          std::vector<std::string>& problems) {
        if (entry.Is() < JsonText::Node::List) return;
        entry.Each([&](const std::string& name, JsonText::Entry value) {
            if ((name == "th" || name == "Theme") && !IsTheme(value.Text(), themes))
                problems.push_back(
                    Format("line {0}: there is no theme \"{1}\"", value.Line(), value.Text()));
            SeeThemes(value, themes, problems);
        });
    }

    // "SeasonPassDefault" is the folder SeasonPass/Default.
    static bool IsTheme(const std::string& name, const std::string& themes) {
        for (std::size_t i = 1; i < name.size(); ++i)
            if (FileSystem::DirectoryExists(themes + name.substr(0, i) + "/" + name.substr(i)))
                return true;
        return false;
    }

    static const std::map<std::string, DataType>& Records() {
        static const std::map<std::string, DataType> all = {
            {"battle-royale", DataType::Of<BattleRoyaleMetaData>()},
            {"end-of-content-tournament", DataType::Of<tournaments::AttemptsTournamentMetaData>()},
            {"endless-offer", DataType::Of<EndlessOfferMetaData>()},
            {"external-survey", DataType::Of<SurveyMetaData>()},
            {"find-hidden-items", DataType::Of<FindHiddenItemsMetaData>()},
            {"level-rush-2", DataType::Of<LevelRushMetaData>()},
            {"magic-tournament", DataType::Of<tournaments::MagicTournamentMetaData>()},
            {"master-mind", DataType::Of<MasterMindFeatureMetaData>()},
            {"sample", DataType::Of<SampleMetaData>()},
            {"season-pass-2", DataType::Of<SeasonPassMetaData>()},
            {"special-episodes", DataType::Of<SpecialEpisodesMetaData>()},
            {"special-offer", DataType::Of<SpecialOfferMetaData>()},
            {"super-magic", DataType::Of<FeatureMetaData>()},
            {"team-collection", DataType::Of<TeamCollectionMetaData>()},
            {"themed-sample", DataType::Of<ThemedSampleMetaData>()},
        };
        return all;
    }
};
