// Makes the sounds of all lines, by the names under which the game asks for them.
#pragma once
#include "story/media/speech/SpeechLines.h"

#include <map>
#include <string>

// By their names. Throws when two lines have the same one.
std::map<std::string, SpeechLine> NameLines(const SpeechLines& lines);
std::string MakeSpeech(const SpeechLine& line);  // the bytes of an MPEG audio file
