// Manages the texts that players read, and their translations.
//
//   texts ship LANGUAGES OUT       writes the translators' files in the format of the game
//   texts check PROJECT CONTENT    lists untranslated texts; fails if a translation can't be used
//   texts update PROJECT CONTENT   brings the translators' files up to date, and lists the texts
//                                  that were only corrected and keep their translations
//
// CONTENT is the built content, with the fonts.
#include "board/level/LevelData.h"
#include "board/level/TutorialDefinition.h"
#include "boot/configuration/ConfigurationSections.h"
#include "boot/di/DIContainer.h"
#include "boot/start/Modules.h"
#include "cloud/assets/PackedArchives.h"
#include "engine/canvas/look.h"
#include "engine/draw/picture.h"
#include "engine/host/register.h"
#include "engine/node/node_tree.h"
#include "engine/text/fonts.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "foundation/text/errors.h"
#include "liveops/offers/SpecialOffersHandler.h"
#include "service/CalendarFile.h"
#include "ui/languages/authoring/LanguageFiles.h"
#include "ui/languages/authoring/SourceTexts.h"

#include <cstdio>
#include <stdexcept>

namespace {
// The sections of the configuration are records like all others, but in one file.
void VisitConfigurationTexts(const std::string& source, SourceTexts& texts) {
    // Without the extension, this is also the name under which the texts are recorded.
    const std::string path = "Configuration/configuration";
    const auto text = FileSystem::ReadAllText(source + "/" + path + ".json");
    const auto document = JsonText::Parse(text.value_or(""), JsonText::Content);
    if (!document) return;
    for (const ConfigurationSection& section : ConfigurationSections::All()) {
        std::vector<std::string> problems;
        const auto config = section.make();
        // A section that the file doesn't have is visited all the same, with the values that
        // make() gave it.
        if (const auto values = document->Top().Find(section.name))
            values.Read(*section.members, config.get(), problems);
        texts.VisitData(path, *section.members, config.get());
    }
}

// The texts in the tutorials of the main levels.
void VisitTutorialTexts(const std::string& source, SourceTexts& texts) {
    for (const std::string& file : FileSystem::EnumerateFiles(
             source + "/levels/main", "*.json", FileSystem::PathMode::FullPath,
             FileSystem::SearchOption::TopDirectoryOnly)) {
        // A file that can't be read counts as empty text, and whatever doesn't yield a level is
        // passed over.
        const auto level = LevelData::Read(FileSystem::ReadAllText(file).value_or(""));
        // Cuts off the source folder and the slash, so that the recorded path is the same on every
        // machine: "levels/main/5.json", for example.
        if (level && (*level)->GetData<TutorialDefinition>())
            texts.VisitData(file.substr(source.size() + 1), memberType<TutorialDefinition>,
                            &(*level)->Edit<TutorialDefinition>());
    }
}

// The titles of special offers are in the calendar.
void VisitOfferTexts(const std::string& source, SourceTexts& texts) {
    for (const CalendarFile& file : ReadCalendar(source + "/Service/Calendar"))
        for (const Json& run : file.runs) {
            // The type belongs to the file, so either all of its runs are offers or none is.
            if (file.type != SpecialOffersHandler::type) continue;
            auto metaData = JsonSerializer::HashtableToObject<SpecialOfferMetaData>(run);
            // Each run is converted by itself; one that can't be read as an offer is left out, and
            // the others still count.
            if (metaData)
                texts.VisitData("Service/Calendar/" + file.Path(), memberType<SpecialOfferMetaData>,
                                &*metaData);
        }
}

// Pages aren't records, so their whole text goes to VisitPage. Folders below Pages aren't
// searched.
void VisitPageTexts(const std::string& source, SourceTexts& texts) {
    for (const std::string& file :
         FileSystem::EnumerateFiles(source + "/Pages", "*.html", FileSystem::PathMode::FullPath,
                                    FileSystem::SearchOption::TopDirectoryOnly))
        texts.VisitPage(file.substr(source.size() + 1), FileSystem::ReadAllText(file).value_or(""));
}

// Gathers the texts of the records, the configuration, the tutorials, the offers, the pages and
// the code into one SourceTexts. The sources are in the project; the built content supplies the
// pictures and the archives. If the pictures can't be opened, the error ends the search before any
// text is visited.
SourceInfoStore FindTexts(const std::string& project, const std::string& content) {
    RegisterEngine();
    DIContainer container;
    RegisterRooms(container);
    ValueOrThrow(OpenPictures(content + "/pictures"));

    const std::string source = project + "/content";
    NodeTree tree;
    Templates templates(ReadFilesBelow(source));
    templates.FindData<Look>("look");
    SourceTexts texts;
    // Besides checking the content, this call is handed the collector. The visits below add the
    // texts that are kept in other places.
    CheckContent(source, &texts, PackedArchives(content));
    VisitConfigurationTexts(source, texts);
    VisitTutorialTexts(source, texts);
    VisitOfferTexts(source, texts);
    VisitPageTexts(source, texts);
    // Code is searched in all folders below src, but only .cpp and .h files are visited. Their
    // paths start at the project, as in "src/ui/a.cpp", while those of the content start below its
    // own folder.
    for (const std::string& file :
         FileSystem::EnumerateFiles(project + "/src", "*.*", FileSystem::PathMode::FullPath,
                                    FileSystem::SearchOption::AllDirectories))
        if (const auto code = FileSystem::ReadAllText(file);
            code && (file.ends_with(".cpp") || file.ends_with(".h")))
            texts.VisitCode(file.substr(project.size() + 1), *code);
    return texts.All();
}

// Missing translations are only listed on the standard output and don't change the result. Faults
// go to the error output and make the result 1, so a build can go on with texts that aren't
// translated yet, but not with broken ones.
int Check(const SourceInfoStore& texts, const LanguageFiles& languages,
          const std::string& content) {
    for (const auto& [code, missing] : languages.FindMissingTexts(texts)) {
        std::printf("%s: %zu texts aren't translated\n", std::string(NameOf(code)).c_str(),
                    missing.size());
        for (const std::string& text : missing) std::printf("    %s\n", text.c_str());
    }
    Fonts fonts(content + "/fonts");
    // The check needs to know which letters can be shown. Find picks the font for a letter, and
    // Has tells whether that font really contains it.
    const auto faults = languages.FindErrors(
        [&](char32_t letter) { return fonts.Has(fonts.Find(letter), letter); });
    for (const std::string& fault : faults) std::fprintf(stderr, "%s\n", fault.c_str());
    return !faults.empty();
}

// Each correction is a pair of the text before and now. They're printed for a person to compare,
// and the result is 0 even if there are some, because only a reader can tell whether the meaning
// has changed.
int Update(const SourceInfoStore& texts, LanguageFiles& languages, const std::string& folder) {
    const auto corrections = languages.Update(texts, folder);
    if (!corrections.empty())
        std::printf(
            "These texts keep their translations. Check that the meaning is still the same:\n");
    for (const auto& [before, now] : corrections)
        std::printf("    %s\n  > %s\n", before.c_str(), now.c_str());
    return 0;
}

// The two folders depend on the action: for "ship" they're the languages and the output, for the
// others the project and the built content.
int Run(const std::string& action, const std::string& from, const std::string& to) {
    // Returns before the search for texts, so shipping needs neither the engine nor the built
    // content. The comma makes the result 0.
    if (action == "ship") return LanguageFiles(from).WriteShipped(to), 0;
    LanguageFiles languages(from + "/content/Languages");
    const SourceInfoStore texts = FindTexts(from, to);
    if (action == "check") return Check(texts, languages, to);
    // Gets the folder from which the languages were loaded, so the files are updated in place.
    if (action == "update") return Update(texts, languages, from + "/content/Languages");
    throw std::runtime_error("The action must be ship, check or update, not " + action);
}
}  // namespace

// The result of Run becomes the exit code. Errors give 1 as well, so a caller sees a failed check
// and a failed run alike.
int main(int count, char** words) {
    try {
        if (count != 4) throw std::runtime_error("Usage: texts ship|check|update FROM TO");
        return Run(words[1], words[2], words[3]);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
