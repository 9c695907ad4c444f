// Changes translated texts before they are shown, in some languages or in all.
#pragma once
#include <memory>
#include <string>
#include <vector>

enum class LanguageCode;

struct ILanguageFormatter {
    virtual ~ILanguageFormatter() = default;
    virtual bool DoesApplyToLanguage(LanguageCode code) const = 0;
    virtual std::string ApplyFormatting(std::string_view value) const = 0;
};

struct ILanguageFormatterPicker {
    virtual ~ILanguageFormatterPicker() = default;
    virtual void AddFormatter(std::shared_ptr<const ILanguageFormatter> formatter) = 0;
    // In the order in which they were added.
    virtual std::vector<std::shared_ptr<const ILanguageFormatter>> GetFormattersForLanguage(
        LanguageCode code) const = 0;
    virtual int Count() const = 0;
};
