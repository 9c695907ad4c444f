// Lets subjects show things on the service's page. All texts are escaped, because players may have
// written them.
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
    // Links and pictures only work for the service's own addresses: "service:/…".
    virtual void Link(std::string_view text, std::string_view address) = 0;
    virtual void Picture(std::string_view address) = 0;
    // A bar from one point to another, both between 0 and 1.
    void Bar(std::string_view label, double from, double to) { Bars(label, {{from, to}}); }
    // Several bars in one row. mark is the position of a line across them.
    struct Span {
        double from, to;
    };
    virtual void Bars(std::string_view label, const std::vector<Span>& spans,
                      std::optional<double> mark = {}) = 0;
    // A button if all arguments are given, otherwise a form with a field for each argument.
    virtual void Action(std::string_view name, const std::vector<std::string>& arguments = {}) = 0;
};

// Formats seconds since 1970 as "5 min ago". Times in the future become "now", because the clock
// can be set back.
std::string Ago(std::int64_t then);
