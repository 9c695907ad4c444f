/*
 * Sets up translation: the constructor creates the formatters and the runtime, loads the
 * translations and then makes the runtime reachable through L and the instantiator. The destructor
 * takes it out of L again. The runtime refers to the picker, which is therefore created first and
 * destroyed last.
 */
#include "LocalizationSystem.h"

#include "WordWrapping.h"
#include "boot/di/Container.h"
#include "engine/assets/instantiator.h"
#include "engine/node/content_check.h"

LocalizationSystem::LocalizationSystem(const LanguageSource& source,
                                       const StringFormattingOptions& options)
    : languageFormatterPicker(std::make_unique<LanguageFormatterPicker>()),
      localizationRuntime(std::make_unique<LocalizationRuntime>(source.desired, source.readText,
                                                                *languageFormatterPicker)) {
    languageFormatterPicker->AddFormatter(std::make_shared<ChineseWordWrappingFormatter>());
    languageFormatterPicker->AddFormatter(std::make_shared<JapaneseWordWrappingFormatter>());
    localizationRuntime->StringFormatter().ApplyFormatOptions(options);
    localizationRuntime->LoadBestFittingTranslations();
    // L gets a plain pointer and doesn't own the runtime, so the destructor has to reset it before
    // the members go.
    L::SetRuntime(localizationRuntime.get());
    InstantiatorBase::SetLocalization(
        [](std::string_view sourceText) { return L::Get(sourceText); });
}

LocalizationSystem::~LocalizationSystem() { L::SetRuntime(nullptr); }

void RegisterLocalization(Container& c) {
    constexpr auto name = "LocalizationSystemBuilder";
    c.Add<LocalizationSystem, LanguageSource>(name);
    c.Gives(name, &LocalizationSystem::localizationRuntime);
    c.Gives(name, &LocalizationSystem::languageFormatterPicker);
}

// Those of the translators; what ships is made from them.
static std::string FaultOfLanguageFile(std::string_view text) {
    // The store is thrown away; what counts is whether the table can be read.
    TranslationStore store;
    const auto read = ReadTranslationTable(LanguageCode::EN, text, store);
    return read ? "" : read.error();
}

void RegisterLanguageFiles() { AddTextFiles("Languages/", FaultOfLanguageFile); }
