/*
 * Registers the localization system and its two services with the container, and a check for the
 * text files in the languages folder.
 */
#include "LocalizationSystem.h"
#include "boot/di/Container.h"
#include "engine/node/content_check.h"

void RegisterLanguages(Container& c) {
    constexpr auto name = "LocalizationSystemBuilder";
    c.Add<LocalizationSystem, LanguageSource>(name);
    c.Provides(name, &LocalizationSystem::localizationRuntime);
    c.Provides(name, &LocalizationSystem::languageFormatterPicker);
}

// Checks the translators' files, from which the shipped files are made.
static std::string FindLanguageFileError(std::string_view text) {
    TranslationStore store;
    // Only the error matters here. The store is thrown away after the check, and an empty result
    // means that the table could be read.
    const auto read = ReadTranslationTable(LanguageCode::EN, text, store);
    return read ? "" : read.error();
}

void RegisterLanguageClasses() { AddTextFiles("Languages/", FindLanguageFileError); }
