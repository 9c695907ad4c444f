/*
 * Builds the picker and the runtime, loads the language and only then hands the runtime to L and
 * the instantiator a function that calls L.
 */
#include "LocalizationSystem.h"

#include "WordWrapping.h"
#include "engine/assets/instantiator.h"

// The runtime refers to the picker, so the picker must be declared first: it's then created first
// and destroyed last.
LocalizationSystem::LocalizationSystem(const LanguageSource& source,
                                       const StringFormattingOptions& options)
    : languageFormatterPicker(std::make_unique<LanguageFormatterPicker>()),
      localizationRuntime(std::make_unique<LocalizationRuntime>(source.desired, source.readText,
                                                                *languageFormatterPicker)) {
    languageFormatterPicker->AddFormatter(std::make_shared<ChineseWordWrappingFormatter>());
    languageFormatterPicker->AddFormatter(std::make_shared<JapaneseWordWrappingFormatter>());
    localizationRuntime->StringFormatter().ApplyFormatOptions(options);
    localizationRuntime->LoadBestFittingTranslations();
    L::SetRuntime(localizationRuntime.get());
    InstantiatorBase::SetLocalization(
        [](std::string_view sourceText) { return L::Get(sourceText); });
}

// Runs before the members are destroyed, so L isn't left with a dangling pointer.
LocalizationSystem::~LocalizationSystem() { L::SetRuntime(nullptr); }
