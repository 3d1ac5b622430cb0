# String table and cut-scenes of the game folder, joined anew when a word has changed. Nothing is compiled again for it.
file(GLOB sources CONFIGURE_DEPENDS locale/*.json scenes/*.scene)
set(words_table ${CMAKE_BINARY_DIR}/data/locale/strings.json)
add_custom_command(OUTPUT ${words_table} COMMAND ${CMAKE_SOURCE_DIR}/tools/words ${words_table}
	DEPENDS ${sources} ${CMAKE_SOURCE_DIR}/tools/words ${CMAKE_SOURCE_DIR}/tools/scene_files.py VERBATIM)
add_custom_target(words DEPENDS ${words_table})
add_dependencies(data words)
