# Converts the translators' files to the game's format, next to the other content that ships.
file(GLOB languages CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/Languages/*.json)
add_executable(texts tools/texts/main.cpp)
target_link_libraries(texts PRIVATE boot_start ui_languages_authoring)
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/content/Languages/Keys.json
                   COMMAND texts ship ${CMAKE_SOURCE_DIR}/content/Languages ${CMAKE_BINARY_DIR}/content/Languages
                   DEPENDS texts ${languages} COMMENT "Writing the languages" VERBATIM)
add_custom_target(languages ALL DEPENDS ${CMAKE_BINARY_DIR}/content/Languages/Keys.json)

# Updates the translators' files. This needs up-to-date archives, because with texts from old ones,
# new texts would lose their translations.
add_custom_target(translations COMMAND texts update ${CMAKE_SOURCE_DIR} ${CMAKE_BINARY_DIR}/content VERBATIM)
add_dependencies(translations pictures packed_content)
