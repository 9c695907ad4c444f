# Writes the list of all episodes with their tasks, from content/Story. A story that can't be played to its end stops the
# build.
add_executable(episodes tools/story/main.cpp)
target_link_libraries(episodes PRIVATE story_episodes_authoring)
file(GLOB_RECURSE story_files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/Story/*.json)
set(story_scenes ${CMAKE_BINARY_DIR}/content/CutsceneInfoDatabase/CutsceneInfoDatabase.json) # it changes with them
set(all_episodes ${CMAKE_BINARY_DIR}/content/Episodes/AllEpisodes.json)
add_custom_command(OUTPUT ${all_episodes} COMMAND episodes ${CMAKE_SOURCE_DIR}/content ${all_episodes}
                   DEPENDS episodes ${story_files} ${story_scenes} COMMENT "Reading the story" VERBATIM)
add_custom_target(episode_data ALL DEPENDS ${all_episodes})
add_dependencies(boot_start_test episode_data)  # it starts the whole game
