// What the module offers: the runtime behind L, and the place where formatters are added.
#pragma once
#include "LocalizationRuntime.h"

// Which language is wanted, and where its texts come from.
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
