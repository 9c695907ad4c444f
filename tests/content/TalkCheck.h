// Checks that made-up players speak and understand all five languages. Otherwise they would speak
// English, or not answer.
#pragma once
#include "engine/text/normalized_names.h"
#include "foundation/collections/contains.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"
#include "foundation/text/strings.h"
#include "service/Letters.h"
#include "service/Remarks.h"
#include "service/TeamTalk.h"

class TalkCheck {
public:
    static std::vector<std::string> Faults(const std::string& content) {
        std::vector<std::string> faults;
        SeeLines(content, faults);
        SeeGreetings(content, faults);
        SeeLanguages(content, faults);
        return faults;
    }

private:
    static constexpr std::size_t languages = std::tuple_size_v<TranslatedText>;

    static void SeeLines(const std::string& content, std::vector<std::string>& faults) {
        for (const char* const file : {"Service/talk.txt", "Service/teams.txt"}) {
            const std::string text = FileSystem::ReadAllText(content + "/" + file).value_or("");
            int line = 0;
            for (const std::string_view row : Split(Trim(text), '\n')) {
                ++line;
                if (IsOccasion(row)) continue;
                const auto said = Split(row, '|');
                if (said.size() != languages || Contains(said, std::string_view()))
                    faults.push_back(
                        Format("{0}, line {1}: {2} languages expected", file, line, languages));
            }
        }
    }

    // Players use the same greetings, so these must be known.
    static void SeeGreetings(const std::string& content, std::vector<std::string>& faults) {
        const std::string text =
            FileSystem::ReadAllText(content + "/Service/talk.txt").value_or("");
        const TranslatedText greeting = ReadRemarks(text).at("greeting").at(0).text;
        for (const std::string& hello : greeting)
            if (!TeamTalk::IsGreeting(NormalizeName(hello)))
                faults.push_back(
                    Format("service/TeamTalk.cpp: \"{0}\" should be known as a greeting", hello));
    }

    // Players write to customer support about coins and stars, and call them what the game does.
    static void SeeLanguages(const std::string& content, std::vector<std::string>& faults) {
        const auto files = FileSystem::EnumerateFiles(content + "/Languages", "*.json",
                                                      FileSystem::PathMode::FullPath,
                                                      FileSystem::SearchOption::TopDirectoryOnly);
        if (files.size() != languages)
            faults.push_back(
                Format("service/TranslatedText.h: {0} languages expected, see docs/texts.md",
                       files.size()));
        for (const std::string& file : files) {
            const std::string text = FileSystem::ReadAllText(file).value_or("");
            const auto translations =
                JsonSerializer::Decode<std::map<std::string, std::string>>(text).value();
            SeeDesk(translations, "Coins", Letters::Lines().CoinWords, faults);
            SeeDesk(translations, "Stars", Letters::Lines().StarWords, faults);
        }
    }

    static void SeeDesk(const std::map<std::string, std::string>& translations, const char* goods,
                        const std::vector<std::string>& words, std::vector<std::string>& faults) {
        const auto found = translations.find(goods);
        if (found == translations.end()) return;
        const std::string name = NormalizeName(found->second);
        if (std::ranges::none_of(
                words, [&](const std::string& word) { return NormalizeName(word).contains(name); }))
            faults.push_back(Format("Service/Desk.json needs the word \"{0}\"", found->second));
    }
};
