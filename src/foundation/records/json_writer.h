// Writes the text of a document piece by piece. Only for the sources in this folder.
#pragma once
#include "json.h"

class JsonWriter {
public:
    // A negative indent puts everything on one line, without spaces.
    explicit JsonWriter(int indent) : indent_(indent) {}

    void Null() { out += "null"; }
    void Put(bool truth) { out += truth ? "true" : "false"; }
    void Put(std::int64_t whole);
    void Put(double number);
    void Put(std::string_view text);
    void Put(const Json& tree);

    void Open(char bracket);
    void Item();                       // call before each item of a list
    void Name(std::string_view name);  // call before each value of a table
    void Close(char bracket);

    std::string out;

private:
    void NewLine();
    void PutEscaped(char32_t letter);
    void PutUnit(char32_t unit);

    const int indent_;
    std::size_t level_ = 0;
    bool first_ = true;
};
