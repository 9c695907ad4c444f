/*
 * Takes a link apart from left to right: scheme, host, path, parameters. Each TakeUntil shortens
 * the same view, so the steps in Parse depend on their order. The finished DeepLink holds copies
 * and doesn't refer to the text.
 */
#include "DeepLink.h"

#include "foundation/text/links.h"
#include "foundation/text/strings.h"

#include <algorithm>

namespace {
// Cuts off the start of rest, up to the first of these characters, and returns that part.
std::string_view TakeUntil(std::string_view& rest, std::string_view signs) {
    // If none of the signs occurs, takes all that is left. A sign that is found stays at the start
    // of rest, where Parse checks or removes it.
    const std::string_view part = rest.substr(0, rest.find_first_of(signs));
    rest.remove_prefix(part.size());
    return part;
}

bool IsLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }

bool IsScheme(std::string_view text) {
    return !text.empty() && IsLetter(text[0]) && std::ranges::all_of(text, [](char c) {
        return IsLetter(c) || (c >= '0' && c <= '9') || std::string_view("+-.").contains(c);
    });
}

// In "user@shop:80", the host is "shop".
std::string HostIn(std::string_view authority) {
    authority.remove_prefix(authority.find('@') + 1);  // removes nothing if there is no "@"
    std::string host(authority.substr(0, authority.find(':')));
    std::ranges::transform(host, host.begin(),
                           [](char c) { return c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c; });
    return host;
}
}  // namespace

std::optional<DeepLink> DeepLink::Parse(std::string_view text) {
    text = text.substr(0, text.find('#'));
    // TakeUntil runs first and leaves text at the colon, which is why the second test can look for
    // "://" there.
    if (!IsScheme(TakeUntil(text, ":")) || !text.starts_with("://")) return {};
    text.remove_prefix(3);
    DeepLink link;
    // From "Shop:80/a?x=1" this takes "Shop:80", stores "shop" and leaves "/a?x=1".
    link.domain_ = HostIn(TakeUntil(text, "/?"));
    if (link.domain_.empty()) return {};
    // Empty parts are dropped, so "/rewards//daily/" gives "rewards" and "daily".
    for (const std::string_view part : Split(PercentDecode(TakeUntil(text, "?")), '/'))
        if (!part.empty()) link.path_.emplace_back(part);
    // Removes the "?". Without parameters the text is already empty, and removing a character from
    // it would be undefined.
    text.remove_prefix(std::min<std::size_t>(text.size(), 1));
    // Parts without "=" are skipped, and the last of several equal names wins: "a=1&b&a=2=3"
    // leaves only a, with the value "2=3".
    for (const std::string_view part : Split(text, '&'))
        if (const std::size_t sign = part.find('='); sign != part.npos)
            link.parameters_.insert_or_assign(std::string(part.substr(0, sign)),
                                              std::string(part.substr(sign + 1)));
    return link;
}
