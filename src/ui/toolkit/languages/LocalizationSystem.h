// What the module offers: the runtime behind L, and the place where formatters are added.
#pragma once
#include "LocalizationRuntime.h"

struct LocalizationSystem {
    LocalizationSystem(LanguageCode desired, LocalizationRuntime::ReadText readText,
                       const StringFormattingOptions& options = {});
    ~LocalizationSystem();

    std::unique_ptr<ILanguageFormatterPicker> languageFormatterPicker;
    std::unique_ptr<ILocalizationRuntime> localizationRuntime;
};
