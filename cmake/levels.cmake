# Tells how hard the levels are: build/dev/levels content
add_executable(levels tools/levels/main.cpp)
target_link_libraries(levels PRIVATE board_play level_databases)

# Writes what is known of the levels, so that none has to be read before it is played.
add_executable(level_references tools/levels/references.cpp)
target_link_libraries(level_references PRIVATE board_game level_databases)
file(GLOB databases CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/LevelDatabases/*.json)
file(GLOB_RECURSE level_files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/levels/main/*.json)
set(references "")
foreach(database ${databases})
    get_filename_component(name ${database} NAME_WE)
    set(output ${CMAKE_BINARY_DIR}/content/LevelReferences/${name}.json)
    add_custom_command(OUTPUT ${output} COMMAND level_references ${CMAKE_SOURCE_DIR}/content ${name} ${output}
                       DEPENDS level_references ${database} ${level_files}
                       COMMENT "Reading the levels of ${name}" VERBATIM)
    list(APPEND references ${output})
endforeach()
add_custom_target(level_data ALL DEPENDS ${references})
add_dependencies(boot_start_test level_data)  # it starts the whole game
