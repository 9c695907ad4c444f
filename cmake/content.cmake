# Puts what the game reads as text beside the other content that ships: all of content/ but the sources of pictures,
# shapes and archives, the recipes of sounds and the translators' files.
function(game_texts folder)
    file(MAKE_DIRECTORY ${folder})
    file(GLOB all CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/*)
    list(REMOVE_ITEM all ${CMAKE_SOURCE_DIR}/content/pictures ${CMAKE_SOURCE_DIR}/content/sounds
         ${CMAKE_SOURCE_DIR}/content/shapes
         ${CMAKE_SOURCE_DIR}/content/Languages ${CMAKE_SOURCE_DIR}/content/Archives.json
         ${CMAKE_SOURCE_DIR}/content/Cutscenes
         ${CMAKE_SOURCE_DIR}/content/LevelDatabases ${CMAKE_SOURCE_DIR}/content/MeshRendererQualityInfoDatabase
         ${CMAKE_SOURCE_DIR}/content/Prefabs ${CMAKE_SOURCE_DIR}/content/Shaders)
    # The build writes into this one too.
    file(GLOB shared CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/Episodes/*)
    list(REMOVE_ITEM all ${CMAKE_SOURCE_DIR}/content/Episodes)
    file(MAKE_DIRECTORY ${folder}/Episodes)
    foreach(source ${all} ${shared})
        file(RELATIVE_PATH name ${CMAKE_SOURCE_DIR}/content ${source})
        file(CREATE_LINK ${source} ${folder}/${name} COPY_ON_ERROR SYMBOLIC)
    endforeach()
endfunction()
