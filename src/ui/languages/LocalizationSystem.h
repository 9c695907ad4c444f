// The services of this module: the runtime that L uses, and the picker for formatters.
#pragma once
#include "LocalizationRuntime.h"

// The wanted language, and a function that reads the language files.
struct LanguageSource {
    LanguageCode desired;
    LocalizationRuntime::ReadText readText;
};

struct LocalizationSystem {
    explicit LocalizationSystem(const LanguageSource& source,
                                const StringFormattingOptions& options = {});
    ~LocalizationSystem();

    std::unique_ptr<ILanguageFormatterPicker> languageFormatterPicker;
    std::unique_ptr<ILocalizationRuntime> localizationRuntime;
};
