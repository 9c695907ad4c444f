// What a subject shows on the service's page. All texts are shown as they are, never as HTML: most
// of them were sent by somebody.
#pragma once
#include <cstdint>
#include <optional>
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
    // To what the service has itself: "service:/…".
    virtual void Link(std::string_view text, std::string_view address) = 0;
    virtual void Picture(std::string_view address) = 0;
    // From 0 to 1, with what it is about; for funnels, groups, calendars.
    void Bar(std::string_view label, double from, double to) { Bars(label, {{from, to}}); }
    // Several in one row; the mark is a line across it.
    struct Span {
        double from, to;
    };
    virtual void Bars(std::string_view label, const std::vector<Span>& spans,
                      std::optional<double> mark = {}) = 0;
    // A button where all of its arguments are given, else a form for the others.
    virtual void Action(std::string_view name, const std::vector<std::string>& arguments = {}) = 0;
};

// "5 min ago", of seconds since 1970. The clock can be set back: what was written later counts as
// now.
std::string Ago(std::int64_t then);
