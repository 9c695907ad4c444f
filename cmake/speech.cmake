# Makes spoken lines from content/Speech/Lines.json. They don't ship with the game; the service
# provides them.
add_library(tools_speech STATIC tools/speech/murmur.cpp tools/speech/mpeg_writer.cpp tools/speech/speech.cpp)
target_include_directories(tools_speech PUBLIC ${CMAKE_SOURCE_DIR})
target_link_libraries(tools_speech PUBLIC tools_sounds PRIVATE PkgConfig::film_libraries)
add_executable(speech tools/speech/main.cpp)
target_link_libraries(speech PRIVATE tools_speech)
target_link_options(speech PRIVATE ${unchecked_linking})
game_tests(tools/speech tools/speech engine/video)

set(lines ${CMAKE_SOURCE_DIR}/content/Speech/Lines.json)
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/speech.made
                   COMMAND speech ${lines} ${CMAKE_BINARY_DIR}/content/spoken
                   COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/speech.made
                   DEPENDS speech ${lines} COMMENT "Making spoken lines" VERBATIM)
add_custom_target(speech_files ALL DEPENDS ${CMAKE_BINARY_DIR}/speech.made)
add_dependencies(boot_start_test speech_files)
