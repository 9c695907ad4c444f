// The pages in content/Pages, which players read in their browser.
#pragma once
#include "WebServer.h"
#include "ui/languages/BrowserPage.h"

// Takes a code such as "PT_BR" or "pt-br". English if the game has no texts in that language.
BrowserPage::Language PageLanguage(const std::string& code);

// A page in the language that the game has added to the address, or a file that pages need.
ServiceAnswer PlayerPage(const ServiceRequest& asked, std::string_view file);

// Answers a form by leading to another page, so that reloading that doesn't send the form again.
ServiceAnswer RedirectTo(const ServiceRequest& asked, std::string_view path);
