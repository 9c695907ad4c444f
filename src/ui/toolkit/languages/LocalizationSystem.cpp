#include "LocalizationSystem.h"

#include "WordWrapping.h"

LocalizationSystem::LocalizationSystem(LanguageCode desired, LocalizationRuntime::ReadText readText,
                                       const StringFormattingOptions& options)
    : languageFormatterPicker(std::make_unique<LanguageFormatterPicker>()),
      localizationRuntime(std::make_unique<LocalizationRuntime>(desired, std::move(readText),
                                                                *languageFormatterPicker)) {
    languageFormatterPicker->AddFormatter(std::make_shared<ChineseWordWrappingFormatter>());
    languageFormatterPicker->AddFormatter(std::make_shared<JapaneseWordWrappingFormatter>());
    localizationRuntime->StringFormatter().ApplyFormatOptions(options);
    localizationRuntime->LoadBestFittingTranslations();
    L::SetRuntime(localizationRuntime.get());
}

LocalizationSystem::~LocalizationSystem() { L::SetRuntime(nullptr); }
