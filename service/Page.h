// What a subject shows on the service's page. All texts are shown as they are, never as HTML: most
// of them were sent by somebody.
#pragma once
#include <string>
#include <string_view>
#include <vector>

class Page {
public:
    virtual ~Page() = default;
    virtual void Title(std::string_view text) = 0;
    virtual void Text(std::string_view text) = 0;
    virtual void Table(const std::vector<std::string>& titles,
                       const std::vector<std::vector<std::string>>& rows) = 0;
    // From 0 to 1, with what it is about; for funnels, groups, calendars.
    virtual void Bar(std::string_view label, double from, double to) = 0;
    // A button, or a form where the action has arguments, filled with these.
    virtual void Action(std::string_view name, const std::vector<std::string>& arguments = {}) = 0;
};
