# From a file, because CMake would take the dollar signs for its own. SDL's sound needs both.
file(WRITE ${CMAKE_BINARY_DIR}/functions.json [=[["$autoResumeAudioContext", "$dynCall"]]=])

# page(PROGRAM FOLDER): build/web/FOLDER holds all that a web server needs to hand out.
function(page program folder)
	set(page ${CMAKE_BINARY_DIR}/${folder})
	file(MAKE_DIRECTORY ${page})
	set_target_properties(${program} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${page} OUTPUT_NAME quenmoor SUFFIX .js)
	foreach(file index.html saved.js speaker.js)
		configure_file(web/${file} ${page}/${file} COPYONLY)
	endforeach()

	target_link_options(${program} PRIVATE -O2
		-sMIN_WEBGL_VERSION=2 -sMAX_WEBGL_VERSION=2 -sALLOW_MEMORY_GROWTH -sINITIAL_MEMORY=134217728 -sTOTAL_STACK=1048576
		-sENVIRONMENT=web -sEXPORTED_RUNTIME_METHODS=ENV,FS,addRunDependency,removeRunDependency
		-sDEFAULT_LIBRARY_FUNCS_TO_INCLUDE=@${CMAKE_BINARY_DIR}/functions.json)

	# What the page does for the program; the game's files travel in one package.
	target_link_options(${program} PRIVATE "SHELL:--js-library \"${CMAKE_SOURCE_DIR}/web/page.js\""
		"SHELL:--preload-file \"${data}@/data\"")
	set_property(TARGET ${program} APPEND PROPERTY LINK_DEPENDS ${words_table} ${CMAKE_SOURCE_DIR}/web/page.js)
	foreach(part shaders assets)  # behind links, which the packer does not follow
		file(GLOB_RECURSE files CONFIGURE_DEPENDS ${part}/*)
		if(files)
			target_link_options(${program} PRIVATE "SHELL:--preload-file \"${CMAKE_SOURCE_DIR}/${part}@/data/${part}\"")
			set_property(TARGET ${program} APPEND PROPERTY LINK_DEPENDS ${files})
		endif()
	endforeach()
	# What is written for those who work on the game stays at home.
	target_link_options(${program} PRIVATE "SHELL:--exclude-file \"*/README.md\" --exclude-file \"*/.clang-format\"")
endfunction()
